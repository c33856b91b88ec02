/*
 * Plays across the ends of days and seasons, and on devices whose clocks are wrong, to check that
 * countdowns, missions, gifts and energy go by the server's time. The first test lets two players
 * with opposite errors use one server through a Conductor; the others each run a script in a
 * single game. The parameterized tests choose the moment at which the game starts, often seconds
 * before midnight, so that the day turns while a screen is open or an answer is held back. Each
 * script uses agree to compare the device with the server.
 */
#include <cmath>
#include <sstream>

#include <gtest/gtest.h>

#include "engine/text/parse.h"
#include "engine/text/strings.h"
#include "tests/driver/account.h"
#include "tests/driver/conductor.h"
#include "tests/driver/script.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

TEST(ClockJourney, CountdownsGoByTheServersTimeOnADeviceThatIsAnHourWrong) {
    Conductor conductor;
    conductor.StartServer();
    // Both directions are needed: a clock that is ahead would end a countdown too early, and one
    // that is behind would stretch it.
    for (const auto& [name, hoursAhead] : {std::pair("Fast", 1), std::pair("Slow", -1)}) {
        conductor.AddPlayer(name, hoursAhead);
        conductor.GiveAccount(name, {.Level = 30, .Cars = {102, 201}, .Maps = 2});
        conductor.Do(name, "launch-menu");
        conductor.Do(name, "seconds 2");
        const auto times = Strings::Split(conductor.Do(name, "print-clock"), "\n");
        // The first line printed is the device's own clock, which has to be wrong by the chosen
        // hour, give or take six minutes. This shows that the error is really in force before the
        // next check relies on it.
        EXPECT_NEAR((*ParseDateTime(times[0]) - DateTime::UtcNow()).TotalHours(), hoursAhead, 0.1);
        // The second line is the time the game goes by, which may be at most a second from the
        // true one despite the device.
        EXPECT_NEAR((*ParseDateTime(times[1]) - DateTime::UtcNow()).TotalSeconds(), 0, 1);

        // A chest's countdown goes on where it was when the device's clock is set the other way round.
        for (const auto* const command : {"win-battle-race 1", "win-battle-race 1", "tap Campaign", "tap Slot1",
                                          "tap StartOpenBtn", "wait-text 01:59"}) {
            // The last command sees the opened chest's countdown just below two hours, which is
            // the value to find again after the restart.
            conductor.Do(name, command);
            conductor.RunSeconds(1);
        }
        conductor.Kill(name);
        // The same player returns with the opposite error, a jump of two hours. By the device's
        // clock, Fast would go from 01:59 to about 03:59, and Slow's chest would be ready at once.
        conductor.AddPlayer(name, -hoursAhead);
        conductor.Do(name, "launch-menu");
        conductor.Do(name, "tap Campaign");
        conductor.Do(name, "wait-text 01:59");
    }
}

/// The missions are open while a day ends, and sometimes more than a day.
class MidnightJourney : public testing::TestWithParam<const char*> {};

TEST_P(MidnightJourney, TheNewDaysMissionsAndGiftComeToAGameThatGoesOn) {
    Log::SetLevel(LogLevel::Silent);
    const test::TemporaryFolder data;
    // Each start lies 40 seconds before midnight, so the 60 seconds in the script carry the open
    // screen into the next day.
    Driver game({.Game = {.DataFolder = data.Path()}, .FramesPerSecond = 30, .Start = ParseDateTime(GetParam())});
    // 3/3 belongs to the old day's missions and 0/3 to the new ones. "New in 23:5" fits 23:50 to
    // 23:59, so the new countdown must have begun within the last ten minutes. The restart then
    // shows that the new day's gift also comes to a fresh launch.
    std::istringstream night(R"(
        account 12 races 5 missions 2
        watch
        launch-menu
        open DailyQuestLayer
        wait-text 3/3
        seconds 60
        wait-text 0/3
        expect "New in 23:5"
        agree
        back
        restart
        launch-menu
        wait DailyGiftLayer
        agree
    )");
    // The starting time doubles as the script's name, so that a failure tells which date it
    // belongs to.
    RunScript(game, night, GetParam());
    game.Finish();
}
// The empty first argument leaves the test names without a prefix. Each date is a test of its own,
// with its own data folder.
INSTANTIATE_TEST_SUITE_P(, MidnightJourney,
                         testing::Values("2026-03-11T23:59:20",    // An ordinary day
                                         "2026-03-14T23:59:20",    // A week of missions
                                         "2026-03-15T23:59:20",    // A ranked season
                                         "2025-12-31T23:59:20",    // A year
                                         "2028-02-28T23:59:20",    // The day before the leap day
                                         "2028-02-29T23:59:20"));  // The leap day

/// A screen that is open as its day or season ends, and what it shows before and after.
struct OpenScreen {
    // Lines for RunScript, in which # begins a remark.
    const char* Script;
    // The moment at which the game's clock starts, in a form that ParseDateTime reads. It has to
    // fit the waits in the script, because together they decide what happens before and after the
    // turn.
    const char* Start;
};
class OpenAtMidnight : public testing::TestWithParam<OpenScreen> {};

TEST_P(OpenAtMidnight, GoesOn) {
    Log::SetLevel(LogLevel::Silent);
    const test::TemporaryFolder data;
    Driver game({.Game = {.DataFolder = data.Path()}, .FramesPerSecond = 30, .Start = ParseDateTime(GetParam().Start)});
    std::istringstream night(GetParam().Script);
    RunScript(game, night, GetParam().Start);
    game.Finish();
}
// The seconds are chosen so that a call straddles the turn. With a latency of 4 and a start at
// 23:59:54, for instance, a gift is tapped on one day and claimed on the next. Others hold back a
// single answer, sleep through midnight or lose the network as the season ends. Changing a start
// or a wait can move the call to one side of midnight, and the script may then pass without
// testing the turn.
INSTANTIATE_TEST_SUITE_P(, OpenAtMidnight,
                         testing::Values(OpenScreen{R"(
        account 12 gift
        launch-menu
        wait DailyGiftLayer
        seconds 1
        tap ClaimObject
        tap OkBtn
        wait-gone ClaimObject
        wait ClaimObject 90
        agree
    )",
                                                    "2026-03-11T23:58:50"},
                                         OpenScreen{R"(
        account 12 gift
        launch-menu
        wait DailyGiftLayer
        seconds 1
        sleep 3600
        tap ClaimObject
        tap OkBtn
        wait-gone ClaimObject
        agree
    )",
                                                    "2026-03-11T23:58:50"},
                                         OpenScreen{R"(
        account 12 gift
        launch-menu
        wait DailyGiftLayer
        seconds 1
        latency 4  # The claim arrives on the next day.
        tap ClaimObject
        tap OkBtn
        seconds 4
        agree
    )",
                                                    "2026-03-11T23:59:54"},
                                         OpenScreen{R"(
        account 12 missions 4
        launch-menu
        tap Missions
        tap DailyQuestLayer/ClaimButton
        seconds 1
        tap DailyQuestLayer/ClaimButton
        seconds 1
        hold-answers ClaimQuestMilestone 3
        tap 250
        wait OkBtn
        tap OkBtn
        seconds 10
        agree
    )",
                                                    "2026-03-11T23:59:51"},
                                         OpenScreen{R"(
        account 12 missions 4
        hold-answers FinishQuest 5
        launch-menu
        tap Missions
        tap DailyQuestLayer/ClaimButton
        seconds 15
        agree
    )",
                                                    "2026-03-11T23:59:53"},
                                         OpenScreen{R"(
        account 12 gold 900 energy 5
        launch-menu
        tap EnergyChip
        hold-answers BuyEnergy 7  # The next day's missions come before it.
        tap BuyEnergyButton
        seconds 15
        agree
    )",
                                                    "2026-03-11T23:59:54"},
                                         OpenScreen{R"(
        account 12 maps 1
        launch-menu
        tap Shop
        scroll-to FreeButton
        seconds 1
        hold-answers OpenChest 4
        tap FreeButton
        wait FlipCardsButton
        tap FlipCardsButton
        tap TabToContinuteButton
        wait-text "Yours to open"
        agree
    )",
                                                    "2026-03-11T04:59:50"},
                                         OpenScreen{R"(
        account 12
        launch-menu
        wait GiftDot 90
        open GarageLayer
        seconds 1
        tap PackCarTab
        tap AdsButton
        tap WatchAd
        wait-text 05/06
        tap AdsButton
        tap WatchAd
        wait-text 04/06
        tap AdsButton
        tap WatchAd
        wait-text TOMORROW
        hours 23.9
        wait-text 03/06 600
        agree
    )",
                                                    "2026-03-11T23:59:20"},
                                         OpenScreen{R"(
        account 12 races 5 points 300
        launch-menu
        tap PvpButton
        wait-text 300
        wait-text "Season 32" 90
        wait-gone 300
        agree
        back
        open MailBoxLayer
        wait-text "The season is over"
    )",
                                                    "2026-03-15T23:58:50"},
                                         OpenScreen{R"(
        account 12 races 5 points 300
        watch
        launch-menu
        tap PvpButton
        wait-text 300
        refuse GetPVPSeasonInfo 500
        seconds 60
        offline
        seconds 20
        refuse GetPVPSeasonInfo 0
        online
        wait-text "Season 32" 60
        wait-gone 300
        agree
    )",
                                                    "2026-03-15T23:59:30"},
                                         OpenScreen{R"(
        account 12
        latency 1
        launch-menu
        seconds 40
        agree
    )",
                                                    "2026-03-11T23:59:42"},
                                         OpenScreen{R"(
        account 12
        hold-answers GetOtherPlayerData 4
        launch-menu
        wait DailyGiftLayer
        wait-text 1d:23h:59m  # Friday's event.
        agree
    )",
                                                    "2026-03-12T23:59:55"},
                                         OpenScreen{R"(
        account 12
        network 300 0 0
        launch-menu
        wait-text 1d:23h:59m 60
        agree
    )",
                                                    "2026-03-12T23:59:30"},
                                         OpenScreen{R"(
        account 12 energy 5
        clock 25
        lose links
        launch-menu
        wait-text 30/30
        lose nothing
        wait-text 5/30 60
        agree
    )",
                                                    "2026-03-11T12:00:00"},
                                         OpenScreen{R"(
        account 12 races 5 points 300
        clock -600
        hold-answers GetPlayerData 5
        launch-menu
        tap PvpButton
        wait-text 300
        agree
    )",
                                                    "2026-03-11T12:00:00"},
                                         OpenScreen{R"(
        account 12 races 5 missions 2
        watch
        launch-menu
        open DailyQuestLayer
        wait-text 3/3
        sleep 3600
        wait-text "New in 23:0" 5
        seconds 2
        expect-no "3/3"
        offline
        sleep 90000
        seconds 5
        online
        wait-text "New in 21:5"
        agree
    )",
                                                    "2026-03-11T23:59:20"}));

TEST(ClockJourney, ADayHasOneGiftWhateverTheDevicesClockSays) {
    Log::SetLevel(LogLevel::Silent);
    const test::TemporaryFolder data;
    // No start is given, since the day itself does not matter here, only how the device's clock is
    // moved about.
    Driver game({.Game = {.DataFolder = data.Path()}, .FramesPerSecond = 30});
    // The gift is claimed with the clock set forward. Then the clock is set far back and the game
    // restarted, so a game that went by the device would see another day and offer a gift again.
    std::istringstream day(R"(
        account 12 gift
        clock 24
        launch-menu
        wait DailyGiftLayer
        seconds 1
        tap ClaimObject
        tap OkBtn
        wait-gone ClaimObject
        agree
        clock -192
        restart
        launch-menu
        seconds 5
        agree
    )");
    RunScript(game, day, "gift");
    // The script's last launch has had five seconds in which to open the layer. This has to be
    // asked before Finish, while the game still has its screens.
    EXPECT_FALSE(ScreenReader::Find("DailyGiftLayer")) << "The day's second gift";
    game.Finish();
}

}  // namespace
}  // namespace driver
