// What the graphics device's own textures and targets take, with all that a phone's chip draws. Nothing is filled, as
// only the sizes count.

#include <algorithm>
#include <sstream>

#include <benchmark/benchmark.h>

#include "bench/race/measuring.h"
#include "engine/core/log.h"
#include "engine/render/graphics.h"
#include "tests/driver/frame_costs.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/screens.h"
#include "tests/driver/script.h"
#include "ui/layers/layer_manager.h"

namespace driver {
namespace {

/// The most that any frame of a part of the game has needed.
class Peaks {
public:
    void Note() { _now = std::max(_now, PictureMegabytes()); }
    void Finish(std::string part) {
        if (_now > Most) Largest = std::move(part);
        Most = std::max(Most, std::exchange(_now, 0));
    }

    double Most = 0;
    std::string Largest;

private:
    double _now = 0;
};

/// Every screen of the menus, one after the other, then a race on each circuit, and at last the showroom.
void PictureMemory(benchmark::State& state) {
    constexpr int circuits = 6;
    const test::TemporaryFolder data;
    Peaks menus, races;
    Peaks* current = &menus;
    Log::SetLevel(LogLevel::Error);
    Driver game({.Game = {.DataFolder = data.Path(), .Size = fmt::format("{}x{}", state.range(0), state.range(1))},
                 .FramesPerSecond = BenchFramesPerSecond,
                 .BeforeFrame = [&] { current->Note(); }});
    BeginForScreens(game);
    Graphics::SetPassesForHardware(true);
    Graphics::SetDrawsWithoutWindow(true);
    Graphics::SetDryRun(true);
    for (auto _ : state) {
        LaunchIntoMenu(game);
        for (const auto& name : NamesOfScreens()) {
            std::istringstream script("open " + name + "\n");
            RunScript(game, script, name);
            menus.Finish(name);
            LayerManager::Instance()->HideAllLayer(false);
            game.RunSeconds(1);
        }
        current = &races;
        for (int map = 0; map < circuits; ++map) {
            EnterRaceFromMenu(game, map, 0);
            game.RunSeconds(10);
            races.Finish(fmt::format("map {}", map));
            ReturnToMenu(game);
        }
        current = &menus;
        std::istringstream hall("show-hall 8\nseconds 2\n");
        RunScript(game, hall, "showroom");
        menus.Finish("the showroom");
    }
    state.SetLabel(fmt::format("Most in {} and on {}", menus.Largest, races.Largest));
    state.counters["menus, MB"] = menus.Most;
    state.counters["races, MB"] = races.Most;
}
BENCHMARK(PictureMemory)
    ->ArgNames({"width", "height"})
    ->Args({540, 960})
    ->Args({1080, 2400})
    ->Iterations(1)
    ->Unit(benchmark::kSecond);

}  // namespace
}  // namespace driver
