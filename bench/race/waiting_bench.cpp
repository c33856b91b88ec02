// How long a player waits for a race, with a stand-in server in a process of its own. The clock is virtual, so the time
// is the work; "virtual seconds" are what intros, fades and the cut-scene add to it.

#include <algorithm>

#include <benchmark/benchmark.h>

#include "bench/race/measuring.h"
#include "engine/core/frame_time.h"
#include "engine/platform/child_process.h"
#include "engine/platform/files.h"
#include "engine/render/graphics.h"
#include "tests/driver/menu_scene.h"

namespace driver {
namespace {

struct ServerProcess {
    test::TemporaryFolder Data;
    ChildProcess Process{{ProgramBesideThis("tessaloon-server"), "--port", "0", "--data-dir", Data.Path()}};
    std::string Url = Process.ReadLine();
};

/// From the start of a new process with no data and no account, and with drawing.
void LaunchToCountdown(benchmark::State& state) {
    const ServerProcess server;
    const auto script = server.Data.Path() / "script";
    Files::Write(script, "launch\n");
    for (auto _ : state) {
        std::optional<ChildProcess> game;
        state.SetIterationTime(SecondsFor([&] {
            game.emplace(
                std::vector<std::string>{ProgramBesideThis("tessaloon-drive"), "run", script, "--server", server.Url});
            state.counters["virtual seconds"] = std::stod(game->ReadLine());
        }));
        game->Wait();
    }
}
BENCHMARK(LaunchToCountdown)->Iterations(3)->Unit(benchmark::kMillisecond)->UseManualTime();

void DrawOneFrame(Driver& game) {
    Graphics::SetDrawsWithoutWindow(true);
    game.RunFrames();
    Graphics::SetDrawsWithoutWindow(false);
}

/// By way of the menu scene, to the first picture of the next track. The first two are new to the process.
void RaceToRace(benchmark::State& state) {
    constexpr int maps = 3;
    const ServerProcess server;
    FreshGame fresh(server.Url);
    LaunchIntoRace(fresh.Game);
    DrawOneFrame(fresh.Game);

    const double began = Time::PreciseUnscaledNow();
    double slowest = 0;
    int races = 0;
    for (auto _ : state) {
        slowest = std::max(slowest, SecondsFor([&] {
                               ReturnToMenu(fresh.Game);
                               EnterRaceFromMenu(fresh.Game, ++races % maps, 0);
                               DrawOneFrame(fresh.Game);
                           }));
    }
    state.counters["slowest, seconds"] = slowest;
    state.counters["virtual seconds"] = (Time::PreciseUnscaledNow() - began) / races;
    state.counters["peak MB"] = PeakMegabytes();
}
BENCHMARK(RaceToRace)->Iterations(6)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace driver
