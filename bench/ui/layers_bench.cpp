#include <benchmark/benchmark.h>

#include "engine/content/content.h"
#include "engine/content/scene_loading.h"
#include "engine/platform/platform.h"
#include "engine/render/graphics.h"
#include "engine/scene/engine.h"
#include "engine/scene/hidden.h"
#include "engine/scene/instantiate.h"
#include "tests/support/game/sample_design.h"
#include "ui/layers/layer_manager.h"

namespace ui {
namespace {

/// A menu's frame, up to the finished draw lists, with so many popups that have been closed. With a second argument of
/// 1 they are only transparent and off the screen, which shows what hiding them saves.
void MenuFrameWithClosedLayers(benchmark::State& state) {
    Log::SetLevel(LogLevel::Warning);
    Engine engine({.VirtualStart = DateTime()});
    for (const char* const folder : {"content", "test_content"}) Content::Mount(Platform::ReadOnlyFolder() / folder);
    test::InstallSampleDesign();
    Scenes::Activate("gallery/layers", LoadMode::Additive, Scenes::Build("gallery/layers"));

    std::vector<Weak<LayerBase>> layers;
    for (int count = 0; count < state.range(0); ++count) {
        layers.push_back(Instantiate(Content::Load<LayerBase>("Prefabs/Layers/PopupHowToPlay"),
                                     LayerManager::Instance()->GetTransform()));
        layers.back()->SetShowOrHide(true, true);
    }
    std::vector<PlacedDrawList> lists;
    const auto runFrame = [&] {
        engine.RunFrame(1.0 / 60);
        lists.clear();
        Graphics::OnCollectDrawLists().Raise(lists);
    };
    for (int warmUp = 0; warmUp < 60; ++warmUp) runFrame();
    for (const auto& layer : layers) {
        layer->SetShowOrHide(false, false);
        SetHidden(layer, state.range(1) == 0);
    }
    for (auto _ : state) runFrame();
}
BENCHMARK(MenuFrameWithClosedLayers)->Args({0, 0})->Args({100, 0})->Args({100, 1})->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace ui
