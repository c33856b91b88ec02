/*
 * Measures a GUI frame from the engine's update to the collected draw lists, without drawing them.
 * The scene is built from content and activated once, then the same runFrame serves for warming up
 * and for measuring. Beside the time it reports allocations and layout rebuilds per frame, and the
 * batches of the last frame.
 */
#include <benchmark/benchmark.h>

#include "engine/content/content.h"
#include "engine/content/scene_loading.h"
#include "engine/gui/text/text.h"
#include "engine/platform/platform.h"
#include "engine/render/graphics.h"
#include "engine/scene/engine.h"
#include "tests/support/allocation_counter.h"

namespace engine {
namespace {

/// A frame of a screen of 500 graphics, up to the finished draw lists. With the argument 1, one label changes in each.
void GuiFrameOf500Elements(benchmark::State& state) {
    Engine engine({.VirtualStart = DateTime()});
    for (const char* const folder : {"content", "test_content"}) Content::Mount(Platform::ReadOnlyFolder() / folder);
    const auto roots = Scenes::Build("gallery/gui_crowd");
    Scenes::Activate("gallery/gui_crowd", LoadMode::Additive, roots);
    const auto label = roots.front()->FindInChildren<Text>();

    std::vector<PlacedDrawList> lists;
    int frame = 0;
    const auto runFrame = [&] {
        // The text differs from the frame before: 1, 2, up to 99, then 0 again.
        if (state.range(0) == 1) label->SetText(std::to_string(++frame % 100));
        engine.RunFrame(1.0 / 60);
        // Without this the lists of earlier frames would pile up and spoil the batch count at the
        // end.
        lists.clear();
        Graphics::OnCollectDrawLists().Raise(lists);
    };
    for (int warmUp = 0; warmUp < 3; ++warmUp) runFrame();

    // The counter runs on from the warm-up, so only the difference belongs to the measured frames.
    const int rebuildsBefore = Layout::RebuildCount();
    const test::AllocationCounter counter;
    for (auto _ : state) runFrame();
    const auto allocations = static_cast<double>(counter.Allocations());

    state.counters["allocations"] = {allocations, benchmark::Counter::kAvgIterations};
    state.counters["layouts"] = {static_cast<double>(Layout::RebuildCount() - rebuildsBefore),
                                 benchmark::Counter::kAvgIterations};
    for (const auto& placed : lists)
        state.counters["draw calls"].value += static_cast<double>(placed.List->Batches().size());
}
BENCHMARK(GuiFrameOf500Elements)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
