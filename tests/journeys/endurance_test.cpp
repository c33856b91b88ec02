// Short forms of the long runs of docs/testing.md.

#include <algorithm>

#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "tests/driver/account.h"
#include "tests/driver/crowd.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/race_series.h"
#include "tests/driver/random_input.h"
#include "tests/driver/rounds.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

TEST(Endurance, RandomInputFromTheLaunchOnBreaksNothing) {
    Log::SetLevel(LogLevel::Silent);
    const test::TemporaryFolder data;
    Driver game({.Game = {.DataFolder = data.Path()}, .FramesPerSecond = 30});
    game.StartServer();
    StartGame();
    // At least one race must have come about, or the random input would have tested little more
    // than the menu.
    EXPECT_GT(PlayAtRandom(game, 150).Races, 0);
    Reconcile(game);
    game.Finish();
}

TEST(Endurance, RandomInputAmidTroubleAtASeasonsEndBreaksNothing) {
    Log::SetLevel(LogLevel::Silent);
    const test::TemporaryFolder data;
    // The start is a Sunday, 30 seconds before midnight, so the season ends during the 60 seconds
    // of play. The fixed seed keeps the choice of input the same from run to run.
    Driver game({.Game = {.DataFolder = data.Path()},
                 .Seed = 3,
                 .FramesPerSecond = 30,
                 .Start = DateTime(2027, 1, 3, 23, 59, 30)});
    BeginWithAccount(game, {.Level = 30, .Gold = 900, .Cars = {201}, .OnlineRaces = 5, .RankPoints = 300});
    LaunchIntoMenu(game);
    PlayAtRandom(game, 60, Surroundings::Troubled);
    // Device and server are brought together before the game ends, since the troubled network may
    // have left calls unanswered.
    Reconcile(game);
    game.Finish();
}

TEST(Endurance, RoundsOverBadLinksLeaveNothingBehind) {
    Conductor conductor({.FramesPerSecond = 30});
    std::vector<Census> censuses;
    // The callback collects one census for each round, and the comparisons below need both. The
    // first is the measure, taken when a whole round has already loaded what it needs, so whatever
    // the second has beyond it was left behind.
    PlayRounds(conductor, 2, [&](const Census& census) { censuses.push_back(census); });
    EXPECT_EQ(censuses[1].Objects, censuses[0].Objects);
    EXPECT_EQ(censuses[1].SoundSources, censuses[0].SoundSources);
    EXPECT_EQ(censuses[1].ParticleSystems, censuses[0].ParticleSystems);
    conductor.ExpectAgreement("Ann");
}

TEST(Endurance, PlayersInACrowdAllSeeWhatTheServerDoes) {
    Conductor conductor({.Seed = 15, .FramesPerSecond = 30});
    auto deeds = PlayCrowd(conductor, 16);
    // Either way of joining will do, but if nobody joined, the crowd would not have played
    // together.
    EXPECT_GT(deeds["taps JoinButton"] + deeds["taps QuickJoinButton"], 0);
}

TEST(Endurance, RacesLeaveNothingBehind) {
    Log::SetLevel(LogLevel::Silent);
    const test::TemporaryFolder data;
    Driver game({.Game = {.DataFolder = data.Path()}, .FramesPerSecond = 30});

    // Four races are played and the last is compared with the third, not the first, because early
    // races still load content that rightly stays. A leak in each race would show between any two
    // of them.
    const auto censuses = PlayRaceSeries(game, {.Play = true}, 4);
    const auto& third = censuses[2];
    const auto& last = censuses.back();
    EXPECT_EQ(last.Objects, third.Objects);
    EXPECT_EQ(last.SoundSources, third.SoundSources);
    EXPECT_EQ(last.ParticleSystems, third.ParticleSystems);
    // Pictures of up to 4.6 MB may just be on their way.
    EXPECT_LT(last.HeapMegabytes, third.HeapMegabytes + 6);
    // Content stays once a race has happened to need it, but a leak would add to every race.
    EXPECT_NE(std::ranges::adjacent_find(censuses, {}, &Census::Assets), censuses.end());
    game.Finish();
}

}  // namespace
}  // namespace driver
