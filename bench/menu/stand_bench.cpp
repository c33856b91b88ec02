#include <benchmark/benchmark.h>

#include "engine/content/content.h"
#include "engine/content/scene_loading.h"
#include "engine/platform/platform.h"
#include "engine/render/graphics.h"
#include "engine/scene/engine.h"
#include "menu/stand/cameras/car_gara_camera.h"
#include "menu/stand/cameras/car_garage_render_texture.h"
#include "menu/stand/events.h"
#include "menu/stand/holder/car_garage_holder.h"
#include "net/store/player.h"
#include "tests/support/game/sample_design.h"

namespace menu {
namespace {

/// The garage as a phone of 540 by 960 pixels shows it.
class StandScene {
public:
    explicit StandScene(const std::string& scene) {
        Log::SetLevel(LogLevel::Warning);
        for (const char* const folder : {"content", "test_content"})
            Content::Mount(Platform::ReadOnlyFolder() / folder);
        test::InstallSampleDesign();
        DataManagerStatic::SetPlayerData(New<PlayerData>());
        Scenes::Activate(scene, LoadMode::Additive, Scenes::Build(scene));
        RunFrame();
        Scenes::Find<CarGarageRenderTexture>()->OnInit();
    }

    void RunFrame() { _engine.RunFrame(1.0 / 60); }
    void Show(int carId) {
        EventManager::OnChangeCar.Raise(
            New<CarData>({.Id = carId, .InstanceID = "car", .BodyKitId = -1, .DecalId = -1}));
        while (CarGarageHolder::Instance()->IsChanging()) RunFrame();
    }

private:
    Engine _engine{{.VirtualStart = DateTime()}};
};

void DrawnFrameOfTheTurningCar(benchmark::State& state) {
    const bool onlyCar = state.range(0) == 1;
    StandScene scene(onlyCar ? "gallery/stand_car_only" : "gallery/stand");
    EventManager::ShowCarOnlyCameraTexture.Raise(onlyCar);
    scene.Show(301);
    const auto pivot = Scenes::Find<CarGaraCamera>()->GetTransform();
    Graphics::SetDrawsWithoutWindow(true);
    for (int warmUp = 0; warmUp < 10; ++warmUp) scene.RunFrame();
    for (auto _ : state) {
        pivot->RotateAround(Vectors::Zero, Vectors::Up, 2);
        scene.RunFrame();
    }
    state.counters["draw calls"] = Graphics::Statistics().DrawCalls;
}
BENCHMARK(DrawnFrameOfTheTurningCar)
    ->ArgName("only car")
    ->Arg(0)
    ->Arg(1)
    ->MeasureProcessCPUTime()
    ->UseRealTime()
    ->Unit(benchmark::kMillisecond);

/// All the work, over the frames that it takes.
void ChangeToACarThatWasShownBefore(benchmark::State& state) {
    StandScene scene("gallery/stand");
    scene.Show(101);
    scene.Show(301);
    for (bool isFirst = true; auto _ : state) {
        scene.Show(isFirst ? 101 : 301);
        isFirst = !isFirst;
    }
}
BENCHMARK(ChangeToACarThatWasShownBefore)->MeasureProcessCPUTime()->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace menu
