#pragma once

#include <cmath>

#include <benchmark/benchmark.h>

#include "engine/core/log.h"
#include "tests/driver/account.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/race_series.h"
#include "tests/support/temporary_folder.h"

namespace driver {

/// The home of a player of some experience, on a phone of 540 by 960 pixels. A stand-in server runs in the same
/// process.
struct MenuOfAPlayer {
    explicit MenuOfAPlayer(const AccountWishes& wishes) {
        Log::SetLevel(LogLevel::Error);
        BeginWithAccount(Game, wishes);
        LaunchIntoMenu(Game);
        Game.RunSeconds(2);
    }

    test::TemporaryFolder Data;
    Driver Game{{.Game = {.DataFolder = Data.Path()}}};
};

/// What the work between two countings has left behind.
inline void CountLeftovers(benchmark::State& state, const Census& before, const Census& after) {
    state.counters["objects"] = after.Objects - before.Objects;
    state.counters["kB of heap"] = std::round(1024 * (after.HeapMegabytes - before.HeapMegabytes));
}

}  // namespace driver
