// Short forms of the long runs of docs/testing.md.

#include <algorithm>

#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "tests/driver/race_series.h"
#include "tests/driver/random_input.h"
#include "tests/support/game/local_server.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

TEST(Endurance, RandomInputFromTheLaunchOnBreaksNothing) {
    Log::SetLevel(LogLevel::Silent);
    const test::TemporaryFolder data;
    Driver game({.Game = {.DataFolder = data.Path()}, .FramesPerSecond = 30});
    const test::LocalServer server;
    game.Restart();  // Now with the server's address.

    StartGame();
    EXPECT_GT(PlayAtRandom(game, 150).Races, 0);
    game.Finish();
}

TEST(Endurance, RacesLeaveNothingBehind) {
    Log::SetLevel(LogLevel::Silent);
    const test::TemporaryFolder data;
    Driver game({.Game = {.DataFolder = data.Path()}, .FramesPerSecond = 30});

    const auto censuses = PlayRaceSeries(game, {.Play = true}, 4);
    const auto& third = censuses[2];
    const auto& last = censuses.back();
    EXPECT_EQ(last.Objects, third.Objects);
    EXPECT_EQ(last.SoundSources, third.SoundSources);
    EXPECT_EQ(last.ParticleSystems, third.ParticleSystems);
    EXPECT_LT(last.HeapMegabytes, third.HeapMegabytes + 1);
    // Content stays once a race has happened to need it, but a leak would add to every race.
    EXPECT_NE(std::ranges::adjacent_find(censuses, {}, &Census::Assets), censuses.end());
    game.Finish();
}

}  // namespace
}  // namespace driver
