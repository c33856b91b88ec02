// How long a player waits for a race, with a stand-in server in a process of its own. The clock is virtual, so the time
// is the work; "virtual seconds" are what intros, fades and the cut-scene add to it.

#include <algorithm>

#include <benchmark/benchmark.h>

#include "bench/race/measuring.h"
#include "engine/core/frame_time.h"
#include "engine/platform/child_process.h"
#include "engine/platform/files.h"
#include "engine/render/graphics.h"
#include "tests/driver/account.h"
#include "tests/driver/menu_scene.h"

namespace driver {
namespace {

class ServerProcess {
public:
    explicit ServerProcess(const std::filesystem::path& data)
        : _process({ProgramBesideThis("tessaloon-server"), "--port", "0", "--data-dir", data}) {}

private:
    ChildProcess _process;

public:
    const std::string Url = _process.ReadLine();
};

/// From the start of a new process with no data and no account, and with drawing.
void LaunchToCountdown(benchmark::State& state) {
    const test::TemporaryFolder data;
    const ServerProcess server(data.Path());
    const auto script = data.Path() / "script";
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

/// The processor time of a new process, with the account of an advanced player on the device, and with drawing.
void LaunchToHome(benchmark::State& state) {
    const test::TemporaryFolder data;
    {
        Driver game({.Game = {.DataFolder = data.Path()}});
        BeginWithAccount(game, {.Level = 30, .Cars = {102, 201, 202, 301}, .Parts = 40, .Maps = 2});
        LaunchIntoMenu(game);
        game.RunSeconds(2);
    }
    const ServerProcess server(data.Path() / "server");
    const auto script = data.Path() / "script";
    Files::Write(script, "launch-home\n");
    for (auto _ : state) {
        ChildProcess game(
            {ProgramBesideThis("tessaloon-drive"), "run", script, "--server", server.Url, "--data-dir", data.Path()});
        state.SetIterationTime(std::stod(game.ReadLine()));
        game.Wait();
    }
}
BENCHMARK(LaunchToHome)->Iterations(5)->Unit(benchmark::kMillisecond)->UseManualTime();

void DrawOneFrame(Driver& game) {
    Graphics::SetDrawsWithoutWindow(true);
    game.RunFrames();
    Graphics::SetDrawsWithoutWindow(false);
}

/// By way of the menu scene, to the first picture of the next track. The first two are new to the process.
void RaceToRace(benchmark::State& state) {
    constexpr int maps = 3;
    const test::TemporaryFolder data;
    const ServerProcess server(data.Path());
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
