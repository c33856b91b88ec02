#include <cmath>

#include <gtest/gtest.h>

#include "engine/text/parse.h"
#include "engine/text/strings.h"
#include "tests/driver/account.h"
#include "tests/driver/conductor.h"

namespace driver {
namespace {

TEST(ClockJourney, CountdownsGoByTheServersTimeOnADeviceThatIsAnHourWrong) {
    Conductor conductor;
    conductor.StartServer();
    for (const auto& [name, hoursAhead] : {std::pair("Fast", 1), std::pair("Slow", -1)}) {
        conductor.AddPlayer(name, hoursAhead);
        conductor.GiveAccount(name, {.Level = 30, .Cars = {102, 201}, .Maps = 2});
        conductor.Do(name, "launch-menu");
        conductor.Do(name, "seconds 2");
        const auto times = Strings::Split(conductor.Do(name, "print-clock"), "\n");
        EXPECT_NEAR((*ParseDateTime(times[0]) - DateTime::UtcNow()).TotalHours(), hoursAhead, 0.1);
        EXPECT_NEAR((*ParseDateTime(times[1]) - DateTime::UtcNow()).TotalSeconds(), 0, 1);

        // A chest's countdown goes on where it was when the device's clock is set the other way round.
        for (const auto* const command : {"win-battle-race 1", "win-battle-race 1", "tap Campaign", "tap Slot1",
                                          "tap StartOpenBtn", "wait-text 01:59"}) {
            conductor.Do(name, command);
            conductor.RunSeconds(1);
        }
        conductor.Kill(name);
        conductor.AddPlayer(name, -hoursAhead);
        conductor.Do(name, "launch-menu");
        conductor.Do(name, "tap Campaign");
        conductor.Do(name, "wait-text 01:59");
    }
}

/// The game goes over midnight in its menu, and is played on at once.
class MidnightJourney : public testing::TestWithParam<const char*> {};

TEST_P(MidnightJourney, TheNewDaysGiftAndMissionsComeToAGameThatIsStillRunning) {
    Log::SetLevel(LogLevel::Silent);
    const test::TemporaryFolder data;
    Driver game({.Game = {.DataFolder = data.Path()}, .FramesPerSecond = 30, .Start = ParseDateTime(GetParam())});
    BeginWithAccount(game, {.Level = 12, .OnlineRaces = 5, .RankPoints = 300, .Missions = 2});
    LaunchIntoMenu(game);
    game.RunSeconds(150);
    ExpectAgreement(game);

    std::istringstream evening(R"(
        reconcile
        tap MissionButton
    )");
    RunScript(game, evening, GetParam());
    game.Finish();
}
INSTANTIATE_TEST_SUITE_P(, MidnightJourney,
                         testing::Values("2026-03-11T23:58",    // An ordinary day
                                         "2026-03-14T23:58",    // A week of missions
                                         "2025-12-31T23:58",    // A year
                                         "2028-02-28T23:58",    // The day before a leap day
                                         "2028-02-29T23:58"));  // The leap day

}  // namespace
}  // namespace driver
