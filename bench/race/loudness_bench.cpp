// How loud the game is at the default volumes. The ear wants about as much from a race as from the menus.

#include <benchmark/benchmark.h>
#include <fmt/core.h>

#include "bench/race/measuring.h"
#include "engine/core/global.h"
#include "tests/driver/account.h"
#include "tests/driver/hearing.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/scripted_player.h"

namespace driver {
namespace {

void Report(benchmark::State& state) {
    const auto heard = Global<Hearing>().Take();
    state.counters["LUFS"] = heard.Loudness;
    state.counters["LUFS on a phone"] = heard.OnPhone;
    state.counters["peak dB"] = heard.Peak;
}

/// The rev, the start and a minute of the race.
void LoudnessOfRace(benchmark::State& state) {
    for (auto _ : state) {
        FreshGame fresh;
        EnterRace(fresh.Game, static_cast<int>(state.range()), 0);
        ScriptedPlayer::Join();
        Global<Hearing>().Take();
        WaitForStartSignal(fresh.Game);
        fresh.Game.RunSeconds(60);
        Report(state);
    }
}
BENCHMARK(LoudnessOfRace)->ArgName("map")->DenseRange(0, 5)->Iterations(1)->Unit(benchmark::kSecond);

/// Half a minute of taps from one tab to the next.
void LoudnessOfMenus(benchmark::State& state) {
    for (auto _ : state) {
        FreshGame fresh;
        BeginWithAccount(fresh.Game, {.Level = 30, .Cars = {102, 201}, .Parts = 20, .Maps = 2});
        LaunchIntoMenu(fresh.Game);
        Global<Hearing>().Take();
        for (int round = 0; round < 3; ++round) {
            for (const auto* tab : {"Shop", "Garage", "Campaign", "Home"}) {
                fresh.Game.Tap(fmt::format("Tabs/{}", tab));
                fresh.Game.RunSeconds(2);
            }
        }
        Report(state);
    }
}
BENCHMARK(LoudnessOfMenus)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace driver
