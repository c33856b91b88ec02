// The whole game on the virtual clock. Rates are by the CPU time of all threads, which other programs disturb least.

#include <algorithm>

#include <benchmark/benchmark.h>
#include <sys/resource.h>

#include "engine/core/frame_time.h"
#include "engine/core/log.h"
#include "engine/render/graphics.h"
#include "race/session/game_play_manager.h"
#include "race/session/race_manager.h"
#include "tests/driver/race_series.h"
#include "tests/support/allocation_counter.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

using benchmark::Counter;

constexpr int FramesPerSecond = 60;
constexpr int SixCarStage = 0;
constexpr int TwoCarStage = 1;

DriverOptions QuietOptions(const std::filesystem::path& data) {
    Log::SetLevel(LogLevel::Error);
    return {.Game = {.DataFolder = data}, .FramesPerSecond = FramesPerSecond};
}

/// The game on a data folder of its own.
struct FreshGame {
    test::TemporaryFolder Data;
    Driver Game{QuietOptions(Data.Path())};
};

/// Of the process so far, which is why the benchmarks that draw come last.
double PeakMegabytes() {
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    return usage.ru_maxrss / 1024.0;
}

void WaitForCountdown(Driver& game) {
    game.WaitUntil("the countdown", [] { return RaceManager::Instance()->CurrentState == RaceManager::State::Rev; });
}

/// An iteration is a frame of the first minute, with bots, items and the HUD.
void RaceFrame(benchmark::State& state, int stage) {
    FreshGame fresh;
    EnterRace(fresh.Game, 0, stage);
    WaitForStartSignal(fresh.Game);

    std::vector<double> allocations;
    allocations.reserve(state.max_iterations);
    for (auto _ : state) {
        const test::AllocationCounter counter;
        fresh.Game.RunFrames();
        allocations.push_back(counter.Allocations());
    }

    const double frames = allocations.size();
    state.counters["cars"] = GamePlayManager::Instance()->Cars.Count();
    state.counters["times real time"] = Counter(frames / FramesPerSecond, Counter::kIsRate);
    state.counters["% of frames that allocate"] = 100 * (1 - std::ranges::count(allocations, 0) / frames);
    std::ranges::sort(allocations);
    state.counters["median allocations"] = allocations[allocations.size() / 2];
    state.counters["peak MB"] = PeakMegabytes();
}
BENCHMARK_CAPTURE(RaceFrame, TwoCars, TwoCarStage)
    ->Iterations(60 * FramesPerSecond)
    ->Unit(benchmark::kMicrosecond)
    ->MeasureProcessCPUTime();
BENCHMARK_CAPTURE(RaceFrame, SixCars, SixCarStage)
    ->Iterations(60 * FramesPerSecond)
    ->Unit(benchmark::kMicrosecond)
    ->MeasureProcessCPUTime();

/// The time is the work. The virtual seconds are what the intro, the loading steps and the cut-scene make a player
/// wait.
void LaunchToCountdown(benchmark::State& state) {
    for (auto _ : state) {
        FreshGame fresh;
        LaunchIntoRace(fresh.Game);
        WaitForCountdown(fresh.Game);
        state.counters["virtual seconds"] = Time::PreciseUnscaledNow();
    }
}
BENCHMARK(LaunchToCountdown)->Iterations(3)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();

/// By way of the menu scene, until the loading screen has gone.
void RaceToRace(benchmark::State& state) {
    FreshGame fresh;
    LaunchIntoRace(fresh.Game);
    const double began = Time::PreciseUnscaledNow();
    for (auto _ : state) {
        ReturnToMenu(fresh.Game);
        EnterRaceFromMenu(fresh.Game, 0, SixCarStage);
    }
    state.counters["virtual seconds"] = Counter(Time::PreciseUnscaledNow() - began, Counter::kAvgIterations);
}
BENCHMARK(RaceToRace)->Iterations(5)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();

/// At 540 x 960 and the quality level that is given. One frame in ten is drawn, so as to see more of the race.
void DrawnRaceFrame(benchmark::State& state) {
    constexpr int undrawnFrames = 9;
    FreshGame fresh;
    EnterRace(fresh.Game, 0, SixCarStage);
    Graphics::SetQualityLevel(static_cast<int>(state.range()));
    Graphics::SetDrawInterval(1);
    WaitForStartSignal(fresh.Game);
    Graphics::Screenshot();  // Compiles the shaders.

    int mostDrawCalls = 0;
    double allDrawCalls = 0;
    for (auto _ : state) {
        Graphics::SetDrawsWithoutWindow(true);
        fresh.Game.RunFrames();
        mostDrawCalls = std::max(mostDrawCalls, Graphics::Statistics().DrawCalls);
        allDrawCalls += Graphics::Statistics().DrawCalls;

        state.PauseTiming();
        Graphics::SetDrawsWithoutWindow(false);
        fresh.Game.RunFrames(undrawnFrames);
        state.ResumeTiming();
    }
    state.counters["fps"] = Counter(state.iterations(), Counter::kIsRate);
    state.counters["draw calls"] = Counter(allDrawCalls, Counter::kAvgIterations);
    state.counters["most draw calls"] = mostDrawCalls;
    state.counters["peak MB"] = PeakMegabytes();
}
BENCHMARK(DrawnRaceFrame)->Arg(0)->Arg(2)->Iterations(200)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();

}  // namespace
}  // namespace driver
