// Ranked play by taps, against the stand-in server and its matchmaker.

#include <set>
#include <sstream>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "data/records/player/player_data.h"
#include "standin/account.h"
#include "tests/driver/account.h"
#include "tests/driver/conductor.h"

namespace driver {
namespace {

using testing::ContainsRegex;

void Play(Conductor& conductor, const char* script) {
    std::istringstream lines(script);
    RunConductorScript(conductor, lines, "ranked play");
}

// She drives the fastest car, which takes her to the podium, and is a point short of the next rank.
TEST(RankedPlay, LeadsAloneFromTheHomeThroughARaceToAPromotionAndItsRewards) {
    Conductor conductor;
    Play(conductor, R"(
        server
        player Ann
        account Ann 12 races 4 points 99 cars 110 drives 110 welcome
        as Ann launch-menu
        as Ann watch
        as Ann wait RankDot # Two milestones wait for her.
        as Ann tap PvpButton
        as Ann tap MapSelector
        as Ann tap "Sunset Coast"
        as Ann tap "Map 1-2"
        as Ann tap PlayRankButton
        as Ann wait FindMatchButton
        as Ann seconds 1
        as Ann tap FindMatchButton
        as Ann wait-scene GamePlay 60
        as Ann play
        as Ann wait-finish
        as Ann tap "TAP TO CONTINUE"
        as Ann tap NEXT
        as Ann tap CONTINUE
        as Ann tap CONTINUE
        as Ann wait-text "YOU HAVE BEEN PROMOTED"
    )");
    EXPECT_THAT(conductor.Do("Ann", "texts"), ContainsRegex("0[1-3]\nRacerNo1\n"));
    Play(conductor, R"(
        as Ann hold-answers GetPVPLeaderBoard 3
        as Ann tap TapToContinueBtn
        as Ann wait RankSection
        agree Ann
        as Ann tap LeaderBoardTab
        as Ann wait-text Iron 5 # She was still of bronze when the list was fetched before the race.
        as Ann seconds 1
        as Ann wait-gone BottomItem # Her own row is in sight.
        as Ann tap WorldTab
        as Ann wait BottomItem # The hundred best are without her.
        as Ann tap CountryTab
        as Ann seconds 1
        as Ann tap PrePreviewBtn
        as Ann tap Milestone
        as Ann tap COLLECT
        agree Ann
        as Ann tap FlipCardsButton
        as Ann tap TabToContinuteButton
        as Ann seconds 2
        as Ann back
        as Ann wait PvpButton
        as Ann seconds 1
        as Ann wait-gone RankDot 0
    )");
}

// The others are still on their way when her device dies.
TEST(RankedPlay, CountsARaceThatTheGameDoesNotSurviveByAFrame) {
    Conductor conductor;
    Play(conductor, R"(
        server
        player Ann
        account Ann 12 races 4 cars 110 drives 110
        as Ann launch-menu
        as Ann connect
        as Ann search-match 0 0
        as Ann wait-race
        as Ann play
        as Ann wait-finish
    )");
    const auto before = conductor.AccountOf("Ann")->Player;
    Play(conductor, R"(
        kill Ann
        player Ann
        as Ann launch-menu
        agree Ann
    )");
    const auto after = conductor.AccountOf("Ann")->Player;
    EXPECT_EQ(before->TotalPvPRaceFinished, 4);
    EXPECT_EQ(after->TotalPvPRaceFinished, 5);
    EXPECT_GT(after->Cash, before->Cash);
}

// The first map has a stage of each mode. The player leaves it, and the ranked race after it, by the pause panel.
TEST(RankedPlay, IsAStandardRaceWhateverStageWasRacedBefore) {
    Conductor conductor;
    Play(conductor, R"(
        server
        player Ann
        account Ann 12 races 4
        as Ann launch-menu
    )");
    constexpr int Stages = 6;
    std::set<std::string> modes;
    for (int stage = 0; stage < Stages; ++stage) {
        conductor.Do("Ann", fmt::format("race 0 {}", stage));
        modes.insert(conductor.Do("Ann", "print-race"));
        Play(conductor, R"(
            as Ann wait-gone LoadingScreen
            as Ann wait-start
            as Ann tap PauseButton
            as Ann seconds 1
            as Ann tap LeaveButton
            as Ann wait StartMapButton
            as Ann seconds 1
            as Ann tap Home
            as Ann tap PvpButton
            as Ann tap PlayRankButton
            as Ann wait FindMatchButton
            as Ann seconds 1
            as Ann tap FindMatchButton
            as Ann wait-scene GamePlay 60
            as Ann wait-start
        )");
        EXPECT_EQ(conductor.Do("Ann", "print-race"), "ranked Standard 6\n");
        Play(conductor, R"(
            as Ann tap PauseButton
            as Ann seconds 1
            as Ann tap LeaveButton
            as Ann seconds 1
            as Ann tap PopupOkInGame/Window/Buttons/OkButton
            as Ann wait PlayRankButton
        )");
    }
    EXPECT_EQ(modes.size(), Stages);
}

TEST(RankedPlay, BeginsWithATapOnTheCarAtHome) {
    Conductor conductor;
    Play(conductor, R"(
        server
        player Ann
        account Ann 12 races 4
        as Ann launch-menu
        as Ann tap Car3D
        as Ann wait FindMatchButton
    )");
}

TEST(RankedPlay, BringsThoseTogetherWhoSearchAndLeavesOutWhoCancels) {
    Conductor conductor;
    conductor.StartServer();
    for (const auto* const player : {"Ann", "Ben", "Cy"}) {
        conductor.AddPlayer(player);
        conductor.GiveAccount(player, {.Level = 12, .OnlineRaces = 4});
        conductor.Do(player, "launch-menu");
        conductor.Do(player, "tap PvpButton");
        conductor.Do(player, "tap PlayRankButton");
        conductor.Do(player, "wait FindMatchButton");
    }
    conductor.RunSeconds(1);
    for (const auto* const player : {"Cy", "Ann", "Ben"}) conductor.Do(player, "tap FindMatchButton");
    conductor.Do("Cy", "tap \"STOP LOOKING\"");
    conductor.RunSeconds(0.5);  // The question pops up.
    conductor.Do("Cy", "tap OK");

    for (const auto* const player : {"Ann", "Ben"}) conductor.Do(player, "wait-scene GamePlay 60");
    const auto grid = conductor.Do("Ann", "print-room");
    EXPECT_EQ(grid, conductor.Do("Ben", "print-room"));
    EXPECT_NE(grid.find("1 player"), std::string::npos) << grid;
    EXPECT_EQ(grid.find("2 player"), std::string::npos) << grid;
    conductor.Do("Cy", "expect RANKED");
}

// Wherever the player is just then, the home and a notice follow, and nothing is in the way of the next attempt.
TEST(OnlineMenu, LeadsHomeWhenTheMatchmakerIsLost) {
    Conductor conductor;
    Play(conductor, R"(
        server
        player Ann
        account Ann 12 races 5 cars 102
        as Ann launch-menu
        as Ann watch
    )");
    const std::vector<std::vector<const char*>> waysIn{
        {"tap Car3D", "tap FindMatchButton", "wait FindMatchLayer"},  // Before there is a PvP menu.
        {"tap PvpButton", "tap LeaderBoardTab"},
        {"tap PvpButton", "tap ChatPlace", "wait InputField"},
        {"tap PvpButton", "tap PlayRankButton", "wait FindMatchButton"},
        {"tap PvpButton", "tap PlayRankButton", "tap FindMatchButton", "wait FindMatchLayer", "back", "wait OkButton"},
        {"tap PvpButton", "tap LobbyTab", "tap CreateRoomButton", "tap AddClientButton", "wait WorldTabToggle"},
        {"tap PvpButton", "tap LobbyTab", "tap CreateRoomButton", "tap ChangeCarButton", "wait UpgradeCarLayer"}};
    for (const auto& way : waysIn) {
        SCOPED_TRACE(way.back());
        for (const auto* const command : way) {
            conductor.RunSeconds(1);
            conductor.Do("Ann", command);
        }
        for (const auto* const command :
             {"blackout 6", "wait-text \"The connection to the races has been lost\"", "wait PvpButton", "seconds 4"})
            conductor.Do("Ann", command);
    }
}

TEST(OnlineMenu, TellsWhenTheServerIsFullAndLetsThePlayerInLater) {
    Conductor conductor;
    Play(conductor, R"(
        server 1
        player Ann
        player Bob
        account Ann 12 races 5
        account Bob 12 races 5
        as Ann launch-menu
        as Bob launch-menu
        as Ann tap PvpButton
        as Ann wait RankSection
        as Bob watch
        as Bob tap PvpButton
        as Bob wait-text "FULL"
        as Bob seconds 3
        kill Ann
        seconds 6
        as Bob tap PvpButton
        as Bob wait RankSection
    )");
}

}  // namespace
}  // namespace driver
