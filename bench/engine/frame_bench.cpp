/*
 * Measures a frame of the engine with many objects that carry one component each, either with an
 * EachFrame of its own or without.
 */
#include <benchmark/benchmark.h>

#include "engine/scene/engine.h"
#include "engine/scene/transform.h"
#include "tests/support/allocation_counter.h"

namespace engine {
namespace {

struct BusyComponent : Component {
    void EachFrame() override { ++Frames; }

    int Frames = 0;
};

struct IdleComponent : Component {};

template <class T>
void FrameOfComponents(benchmark::State& state) {
    Engine engine({.VirtualStart = DateTime()});
    for (int count = 0; count < state.range(0); ++count) SceneObject::Create("Object")->Add<T>();
    // What the first frames set up would otherwise count as allocations of the measured ones.
    for (int frame = 0; frame < 3; ++frame) engine.RunFrame(1.0 / 60);

    const test::AllocationCounter counter;
    for (auto _ : state) engine.RunFrame(1.0 / 60);
    const auto allocations = static_cast<double>(counter.Allocations());
    // A total over all iterations, not an average.
    state.counters["allocations"] = allocations;
}
BENCHMARK(FrameOfComponents<BusyComponent>)->Arg(10'000)->Unit(benchmark::kMicrosecond);
// The run without objects gives the engine's own share of a frame.
BENCHMARK(FrameOfComponents<IdleComponent>)->Arg(0)->Arg(10'000)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
