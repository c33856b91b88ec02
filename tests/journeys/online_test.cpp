/*
 * Runs whole online races with several players and bots, disturbs some of them on purpose, and
 * then compares what the players' games report. A test adds its players to a Conductor, begins the
 * race with StartMatch or through the menu's own search, steers each player by name with the text
 * commands of Do, and lets time pass with RunSeconds. The print commands hand their text back
 * through Do, so two games agree when their texts are equal or when the numbers read from them are
 * close. The order matters throughout: errors are announced before the fault that raises them, and
 * recording begins before the events that are to be recorded.
 */
#include <cstdlib>
#include <map>
#include <sstream>

#include <fmt/core.h>
#include <gtest/gtest.h>

#include "tests/driver/account.h"
#include "tests/driver/conductor.h"

namespace driver {
namespace {

TEST(OnlineRace, EndsAlikeForAllThoughPlayersComeAndGo) {
    Conductor conductor;
    for (const auto* const player : {"Ann", "Bob", "Cat"}) {
        conductor.AddPlayer(player);
        conductor.Do(player, "network 60 30 5");
    }
    constexpr int Map = 0, Bots = 2;
    conductor.StartMatch(Map, Bots, {"Ann", "Bob", "Cat"});
    for (const auto* const player : {"Ann", "Bob", "Cat"}) conductor.Do(player, "play");
    conductor.Do("Ann", "wait-start");
    conductor.RunSeconds(10);

    // Both errors are announced before the blackout, since they come from the loss of the line
    // that follows.
    for (const auto* const error : {"DISCONNECTED BY TIMEOUT", "Ping failed"})
        conductor.Do("Ann", fmt::format("expect-error \"{}\"", error));
    conductor.Do("Ann", "blackout 3");  // She catches up with the race.
    conductor.RunSeconds(5);
    conductor.Kill("Cat");  // Bots drive on for her.

    // Only Ann and Bob can be waited for, as Cat is gone by now. The 20 seconds that follow give
    // the other cars time to come in, because every one of the five is checked for its finish.
    conductor.Do("Ann", "wait-finish");
    conductor.Do("Bob", "wait-finish");
    conductor.RunSeconds(20);
    const auto results = conductor.Do("Ann", "print-results");
    EXPECT_EQ(results, conductor.Do("Bob", "print-results"));
    // Three players and two bots fill the seats 0 to 4. Cat's car has to be among the finishers
    // although her game was killed.
    for (const auto* const car : {"0 Finish", "1 Finish", "2 Finish", "3 Finish", "4 Finish"}) {
        EXPECT_NE(results.find(car), std::string::npos) << results;
    }
}

// Both record from the start, so an emote can't slip by before the record is on. The expected text
// is compared as a whole: Ann, in seat 0, has one line about seat 1, and Bob the reverse. An emote
// that came twice, or the player's own one, would add a line and fail.
TEST(OnlineRace, AnEmoteReachesTheOtherPlayerOnce) {
    Conductor conductor;
    conductor.AddPlayer("Ann");
    conductor.AddPlayer("Bob");
    constexpr int Map = 0, Bots = 0;
    conductor.StartMatch(Map, Bots, {"Ann", "Bob"});
    for (const auto* const player : {"Ann", "Bob"}) {
        conductor.Do(player, "wait-start");
        conductor.Do(player, "record-race");
    }
    for (const auto* const player : {"Ann", "Bob"}) conductor.Do(player, "drag Knob 0.9,0.55 0.3");
    conductor.RunSeconds(1);
    EXPECT_EQ(conductor.Do("Ann", "print-events"), "1 sends an emote 1\n");
    EXPECT_EQ(conductor.Do("Bob", "print-events"), "0 sends an emote 1\n");
}

TEST(OnlineRace, ABotsEmoteShowsOnEveryDeviceAtOnce) {
    Conductor conductor;
    const std::vector<std::string> players{"Ann", "Bob"};
    for (const auto& player : players) {
        conductor.AddPlayer(player);
        conductor.Do(player, "network 60 20 1");
    }
    constexpr int Map = 0, Bots = 4;
    conductor.StartMatch(Map, Bots, players);
    for (const auto& player : players) {
        conductor.Do(player, "wait-start");
        conductor.Do(player, "record-race");
    }
    conductor.RunSeconds(40);

    struct Emote {
        int Tick, Seat, Number;
    };
    // Reads three numbers for each emote. The loop ends at the first reading that fails, so empty
    // output gives an empty list.
    const auto emotesOn = [&](const std::string& player) {
        std::istringstream lines(conductor.Do(player, "print-emotes"));
        std::vector<Emote> emotes;
        for (Emote emote{}; lines >> emote.Tick >> emote.Seat >> emote.Number;) emotes.push_back(emote);
        return emotes;
    };
    // The same emote may carry different ticks on the two devices because of the slow lines. A
    // difference of 25 still passes, 26 does not.
    constexpr int TicksUnderWay = 25;  // Half a second.
    const auto there = emotesOn("Bob");
    const auto here = emotesOn("Ann");
    // This has to stop the test, not merely note a failure, because the loop below uses one index
    // for both lists.
    ASSERT_EQ(here.size(), there.size());
    // Without this, a race in which no bot sends an emote would pass with nothing compared.
    EXPECT_FALSE(here.empty());
    for (std::size_t index = 0; index < here.size(); ++index) {
        EXPECT_EQ(here[index].Seat, there[index].Seat);
        EXPECT_EQ(here[index].Number, there[index].Number);
        EXPECT_NEAR(here[index].Tick, there[index].Tick, TicksUnderWay);
    }
}

TEST(OnlineRace, TakesInAPlayerWhoseDeviceLoadsLong) {
    Conductor conductor;
    conductor.StartServer();
    const std::vector<std::string> players{"Ann", "Bob"};
    for (const auto& player : players) {
        conductor.AddPlayer(player);
        conductor.GiveAccount(player, {.Level = 12, .OnlineRaces = 3});
        conductor.Do(player, "launch-menu");
        conductor.Do(player, "connect");
    }
    // The search begins in a loop of its own, when both players have connected, so neither looks
    // for a match while the other is still on the way in.
    for (const auto& player : players) conductor.Do(player, "search-match");
    // The freeze must hit Bob while he loads the race. His 18 seconds outlast the 15 of the others
    // by 3, so the race can't simply be held up for him.
    conductor.Do("Bob", "wait-scene GamePlayBoostrap");
    conductor.Freeze("Bob", 18);  // The others wait for 15 seconds.
    for (const auto& player : players) {
        conductor.Do(player, "wait-race");
        conductor.Do(player, "play");
    }
    for (const auto& player : players) conductor.Do(player, "wait-finish");
    conductor.RunSeconds(5);
    EXPECT_EQ(conductor.Do("Ann", "print-results"), conductor.Do("Bob", "print-results"));
}

// The two players miss different parts of the countdown, and Ann hangs once more during the race.
// At half a second the clock must still read 00:00, so one that runs a full second ahead is
// noticed. After the freeze there is no expectation in the test itself; the last five seconds are
// there for the onlooker to watch.
TEST(OnlineRace, HasTheRightClockForWhoeverSleepsBeforeTheStartOrHangsAfterIt) {
    Conductor conductor({.FramesPerSecond = 30});
    const std::vector<std::string> players{"Ann", "Bob"};
    for (const auto& player : players) conductor.AddPlayer(player);
    constexpr int Map = 0, Bots = 1;
    conductor.StartMatch(Map, Bots, players);
    conductor.RunSeconds(4);
    conductor.Do("Ann", "sleep 1");  // She is back before the start,
    conductor.Do("Bob", "sleep 3");  // and he comes late.
    for (const auto& player : players) {
        conductor.Do(player, "wait-start");
        conductor.Do(player, "seconds 0.5");  // Until the clock can be seen.
        conductor.Do(player, "expect 00:00");
    }
    conductor.Freeze("Ann", 1);
    conductor.RunSeconds(5);  // The onlooker compares the clock with her car's time.
}

struct Absence {
    // A whole command for Conductor::Do, carried out by Bob.
    const char* What;
    double Seconds;  ///< After the scene of the race has opened.
};

class AwayAtTheStart : public testing::TestWithParam<Absence> {};

// Bob goes missing around the start while Ann stays. Fifteen seconds after his start both record
// briefly, and each car must stand at about the same distance in both games. The errors are
// allowed, not expected, because the same body serves a blackout as well as the sleeps.
TEST_P(AwayAtTheStart, SeesAllCarsWhereTheyAre) {
    Conductor conductor;
    const std::vector<std::string> players{"Ann", "Bob"};
    for (const auto& player : players) conductor.AddPlayer(player);
    for (const auto* const error : {"DISCONNECTED BY TIMEOUT", "Ping failed"})
        conductor.Do("Bob", fmt::format("allow-error \"{}\"", error));
    constexpr int Map = 0, Bots = 4;
    conductor.StartMatch(Map, Bots, players);
    conductor.Do("Ann", "wait-race");
    conductor.Do("Bob", "watch");
    conductor.RunSeconds(GetParam().Seconds);
    conductor.Do("Bob", GetParam().What);
    conductor.Do("Bob", "wait-start");
    conductor.RunSeconds(15);
    for (const auto& player : players) conductor.Do(player, "record-race");
    conductor.RunSeconds(0.1);

    // Maps each seat to its distance. A seat appears in several lines, and the last one printed
    // for it wins. The fourth number is read only to get past it to the next line.
    const auto metresOn = [&](const std::string& player) {
        std::istringstream lines(conductor.Do(player, "print-places"));
        std::map<int, double> metres;
        int tick = 0, seat = 0, isOwn = 0;
        for (double distance = 0; lines >> tick >> seat >> distance >> isOwn;) metres[seat] = distance;
        return metres;
    };
    const auto there = metresOn("Bob");
    // Two players and four bots make six seats. This also guards the loop below, where at() throws
    // for a seat that Bob doesn't know.
    EXPECT_EQ(there.size(), players.size() + Bots);
    for (const auto& [seat, metres] : metresOn("Ann")) EXPECT_NEAR(there.at(seat), metres, 30) << seat;
}

// Counted from the opening of the scene, Bob is away from 2 to 4, from 3.5 to 4 and from 6 to 10
// seconds.
INSTANTIATE_TEST_SUITE_P(OnlineRace, AwayAtTheStart,
                         testing::Values(Absence{"blackout 2", 2},   // Back while the engines are still revved.
                                         Absence{"sleep 0.5", 3.5},  // His start begins anew.
                                         Absence{"sleep 4", 6}));    // The others are far beyond the line by then.

// The errors are announced for both players before the server goes, since one Kill strikes them
// together. Each of them then has to be told on the screen.
TEST(OnlineRace, TellsAllWhenItsServerDies) {
    Conductor conductor;
    conductor.AddPlayer("Ann");
    conductor.AddPlayer("Bob");
    constexpr int Map = 0, Bots = 1;
    conductor.StartMatch(Map, Bots, {"Ann", "Bob"});
    for (const auto* const player : {"Ann", "Bob"}) {
        conductor.Do(player, "wait-start");
        for (const auto* const error : {"DISCONNECTED BY TIMEOUT", "Ping failed", "Reconnect failed", "Return Menu"})
            conductor.Do(player, fmt::format("expect-error \"{}\"", error));
    }
    conductor.Kill("match 1");
    for (const auto* const player : {"Ann", "Bob"}) conductor.Do(player, "wait-text \"connection to the race\"");
}

// All of them finish 37 to 41 seconds after the start.
TEST(OnlineRace, ShowsTheSameResultsToAllWhoeverLosesTheLineAcrossTheFinish) {
    struct Loss {
        const char* Player;
        double From, To;  ///< In seconds from the start.
    };
    // The gaps lie within each other around the finishes. Ann misses all of them, Bob those from
    // 37 to 40 seconds, and Cat a single second in the middle.
    constexpr Loss losses[]{{"Ann", 34, 44}, {"Bob", 37, 40}, {"Cat", 38, 39}};
    constexpr double patienceSeconds = 25;

    Conductor conductor({.FramesPerSecond = 30});
    std::vector<std::string> players;
    for (const auto& [player, from, to] : losses) {
        conductor.AddPlayer(player);
        conductor.Do(player, "allow-error \"DISCONNECTED BY TIMEOUT\"");
        conductor.Do(player, "allow-error \"Ping failed\"");
        players.emplace_back(player);
    }
    constexpr int Map = 0, Bots = 1, Laps = 1;
    conductor.StartMatch(Map, Bots, players, Laps);
    for (const auto& player : players) conductor.Do(player, "play");
    conductor.Do("Ann", "wait-start");

    constexpr double step = 0.1, end = 45;
    // Time goes on in small steps so that each line can be cut and mended at its own moment. The
    // end lies after the last return, Ann's at 44.
    for (double time = 0; time <= end; time += step) {
        for (const auto& [player, from, to] : losses) {
            // Sums of 0.1 seldom hit a whole number exactly, so a moment is looked for in the span
            // from this step up to the next. The spans join without overlap, and each moment
            // therefore falls into just one: 34 belongs to the step that begins at 34 or a hair
            // before it.
            if (from >= time && from < time + step) conductor.Do(player, "blackout");
            if (to >= time && to < time + step) conductor.Do(player, "network 60 20 5");
        }
        conductor.RunSeconds(step);
    }
    // The results are read only when each player has been offered the way on; before that a list
    // could still lack late finishers.
    for (const auto& player : players)
        conductor.Do(player, fmt::format("wait-text \"TAP TO CONTINUE\" {}", patienceSeconds));
    const auto results = conductor.Do("Ann", "print-results");
    for (const auto& player : players) {
        conductor.Do(player, "expect-no \"Waiting for the others\"");
        EXPECT_EQ(conductor.Do(player, "print-results"), results) << player;
    }
}

// The numbers of the ticks begin again after 546 seconds.
TEST(OnlineRace, GoesOnAcrossTheWrapOfItsTicks) {
    // Any value of the variable turns the test on, even "0". The skip leaves the test here, before
    // a Conductor is made.
    if (!std::getenv("TESSALOON_LONG_TESTS")) GTEST_SKIP() << "It takes two minutes";
    Conductor conductor;
    conductor.AddPlayer("Ann");
    conductor.AddPlayer("Bob");
    constexpr int Map = 0, Bots = 1, Laps = 15;
    conductor.StartMatch(Map, Bots, {"Ann", "Bob"}, Laps);
    conductor.Do("Ann", "wait-start");
    // This stops 46 seconds short of the 546, and the rest of the race is left to wait-finish,
    // which ends when the race does.
    conductor.RunSeconds(500);  // The last lap is still to come.
    conductor.Do("Ann", "wait-finish");
    conductor.Do("Bob", "wait-finish");
    conductor.RunSeconds(20);
    EXPECT_EQ(conductor.Do("Ann", "print-results"), conductor.Do("Bob", "print-results"));
}

}  // namespace
}  // namespace driver
