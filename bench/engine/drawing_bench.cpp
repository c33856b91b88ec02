#include <benchmark/benchmark.h>

#include "engine/content/content.h"
#include "engine/content/scene_loading.h"
#include "engine/platform/platform.h"
#include "engine/render/graphics.h"
#include "engine/scene/engine.h"

namespace engine {
namespace {

/// One frame of a scene like a race's, at 540 x 960, for each quality level. The budget is 33 ms.
void DrawRoadGallery(benchmark::State& state) {
    Engine engine;
    for (const char* const folder : {"content", "test_content"}) Content::Mount(Platform::ReadOnlyFolder() / folder);
    Scenes::Load("RoadGallery");
    Graphics::SetQualityLevel(static_cast<int>(state.range()));
    Graphics::SetDrawsWithoutWindow(true);
    engine.RunFrame(0.02);  // Compiles the shaders.

    for ([[maybe_unused]] auto _ : state) engine.RunFrame(0.02);
    state.counters["draw calls"] = Graphics::Statistics().DrawCalls;
    state.counters["triangles"] = Graphics::Statistics().Triangles;
}
BENCHMARK(DrawRoadGallery)->Arg(0)->Arg(2)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

}  // namespace
}  // namespace engine
