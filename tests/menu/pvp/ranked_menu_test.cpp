/*
 * Tests the online menu: choosing a map, connecting, searching for a race, the opening of rooms
 * and races, and the leaderboard. The tests play the server's part. A handler given to one of
 * MultiplayEventManager's calls answers what the menu asks, and its notices are sent by hand; then
 * time is run and the texts, the waiting wheel and the current layer are checked. The handlers
 * have to be set before the menu makes its call.
 */
#include <gmock/gmock.h>

#include "data/config/pvp_queries.h"
#include "engine/platform/device.h"
#include "menu/pvp/entry/connection.h"
#include "menu/pvp/maps/map_chooser.h"
#include "menu/pvp/maps/new_map_unlocks.h"
#include "menu/pvp/open.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/multiplayer/pvp_selection.h"
#include "tests/menu/shell/shell_test.h"
#include "ui/layers/open_layer.h"

namespace menu {
namespace {

using testing::ElementsAre;
using testing::Pair;

class RankedMenu : public ShellTest {
protected:
    static PlayerData& Player() { return *DataManagerStatic::PlayerData(); }
    static Task<> LeaveMenu() { co_await QuickShowStack({LayerType::GarageLayer}, ShowLayerType::Root); }
    void OpenMenu(PVPSection section) { Settle(ShowPVPMenuLayer(section)); }
};

TEST_F(RankedMenu, TheChooserNamesAMapByItsOwnIdThoughAnEarlierOneIsLocked) {
    // Puts the whole first map out of reach, so that the second map's id, 1, differs from its
    // place among the open ones, 0.
    for (const auto& race : ConfigData::GetMapPvPInfoById(0)->RacePvPInfos.Values()) race->MatchesToUnlock = 99;
    Player().TotalPvPRaceFinished = 4;  // Opens two races of the second map.
    LoadObjects("{name: Screen, canvas: true, children: {use: pvp/MapChooser, anchor: center, size: [900, 700]}}");
    std::vector<std::pair<int, int>> choices;
    const auto chooser = Scenes::Find<SettingChooseMapPanel>();
    chooser->OnSelectRace = [&](int map, int race) { choices.emplace_back(map, race); };
    // The panel reports its starting choice by itself, which is why one pair is there before
    // anything is tapped.
    chooser->SetupPanel(1, 1);
    EXPECT_THAT(choices, ElementsAre(Pair(1, 1)));

    Settle();
    TapAndWait("MapSelector");
    TapText("Any track");
    TapAndWait("MapSelector");
    TapText("Red Mesa");
    TapText("Map 2-2");
    // Ids count from 0 and -1 stands for any. "Any track" gives (-1, -1), choosing a map alone
    // leaves its race open as (1, -1), and the label "Map 2-2" is race 1 of map 1.
    EXPECT_THAT(choices, ElementsAre(Pair(1, 1), Pair(-1, -1), Pair(1, -1), Pair(1, 1)));
    // Four finished races open only two races here, so the third is not offered.
    EXPECT_FALSE(ShowsText("Map 2-3"));
}

TEST_F(RankedMenu, AnAttemptToConnectEndsWithOneNoticeAndWithoutACover) {
    int connected = 0, failed = 0;
    // Sets the answer first, because Start asks for it at once. Whatever the answer is, the
    // waiting wheel must be gone a second later.
    const auto connect = [&](Action<> answer) {
        MultiplayEventManager::Call_StartConnect.Set(std::move(answer));
        PvpConnection::Start([&] { ++connected; }, [&] { ++failed; });
        RunSeconds(1);
        EXPECT_FALSE(ScreenReader::Find("Wheel"));
    };
    // A full server has words of its own, while a plain disconnection gets the general notice.
    connect([] { MultiplayEventManager::OnConnectToServerFailed(ConnectSeverFailedReason::ServerFull); });
    EXPECT_TRUE(ShowsText("THE SERVER IS FULL"));
    connect([] { MultiplayEventManager::OnDisconnectedToServer(); });
    EXPECT_TRUE(ShowsText("ONLINE RACES UNAVAILABLE"));
    EXPECT_EQ(failed, 2);

    // From here on the attempt has succeeded and is over. The second success and the disconnection
    // after it must reach neither callback, so the counts stay at 1 and at the 2 failures from
    // before.
    MultiplayEventManager::Call_StartConnect.Set([] { MultiplayEventManager::OnConnectToServerSuccess(); });
    PvpConnection::Start([&] { ++connected; }, [&] { ++failed; });
    MultiplayEventManager::OnConnectToServerSuccess();  // Of somebody else's attempt.
    MultiplayEventManager::OnDisconnectedToServer();
    EXPECT_EQ(connected, 1);
    EXPECT_EQ(failed, 2);
}

TEST_F(RankedMenu, ASearchBeginsOnceTheGameIsConnected) {
    int searches = 0;
    MultiplayEventManager::SendServer_FindRankMatch.Set([&](const auto&) { ++searches; });
    // The first attempt fails, so the search must not be sent at all.
    MultiplayEventManager::Call_StartConnect.Set([] { MultiplayEventManager::OnDisconnectedToServer(); });
    ShowFindMatchLayer();
    RunSeconds(1);
    EXPECT_TRUE(ShowsText("ONLINE RACES UNAVAILABLE"));
    EXPECT_EQ(searches, 0);

    PvPSelection::SetSelectTab(PVPSection::Lobby);  // As an invitation does.
    MultiplayEventManager::Call_StartConnect.Set([] { MultiplayEventManager::OnConnectToServerSuccess(); });
    ShowFindMatchLayer();
    RunSeconds(1);
    EXPECT_TRUE(ScreenReader::Find("ExitButton"));
    EXPECT_FALSE(ScreenReader::Find("Wheel"));
    EXPECT_EQ(searches, 1);
    // The selected tab was the lobby's, and starting the search has moved it to the ranked one.
    EXPECT_EQ(PvPSelection::SelectTab(), PVPSection::Rank);

    const auto room = New<Lobby>();
    room->UpdateSetting(New<LobbySettingData>({.MaxVehicle = 6, .NetMultiPlayMode = NetMultiPlayMode::Classic}));
    MultiplayEventManager::OnFindRankMatchSuccess(room, 11'000);
    RunSeconds(2);
    // Once a race is found the player can no longer leave. The button is still away after 2 + 10 =
    // 12 seconds and returns by the 18th, when the race has failed to begin.
    EXPECT_FALSE(ScreenReader::Find("ExitButton"));
    RunSeconds(10);
    EXPECT_FALSE(ScreenReader::Find("ExitButton"));
    RunSeconds(6);
    EXPECT_TRUE(ScreenReader::Find("ExitButton")) << "The race is overdue";
    MultiplayEventManager::OnFindRankMatchSuccess(room, 20'000);  // It could not start.
    RunSeconds(2);
    // A second find must not take the exit away again from a player whose first race never came.
    EXPECT_TRUE(ScreenReader::Find("ExitButton"));

    MultiplayEventManager::OnFailFindStableServer();
    RunSeconds(1);
    EXPECT_TRUE(ShowsText("YOUR CONNECTION IS UNSTABLE"));
    // The failure closes the search as well as telling the player, and the menu is back in view.
    EXPECT_EQ(Screen(), LayerType::MainPvPLayer);
}

TEST_F(RankedMenu, RoomsOpenWithTheRacesAndNewRacesAreTold) {
    OpenMenu(PVPSection::Rank);
    TapAndWait("LockCustomButton");
    // No ranked race has been finished yet, so the locked button answers with what is missing and
    // does not open the rooms.
    EXPECT_TRUE(ShowsText("Ranked races to go before the rooms open: 1"));

    Player().TotalPvPRaceFinished = 4;
    OpenMenu(PVPSection::Rank);
    RunSeconds(1);
    EXPECT_FALSE(ScreenReader::Find("LockCustomButton"));
    EXPECT_TRUE(ShowsText("New race: Red Mesa 2"));
    // The race that was told is also stored. Its ids count from 0, so {1, 1} is the second race of
    // the second map, which the notice calls "Red Mesa 2".
    EXPECT_THAT(NewMapUnlockHelper::Load(), ElementsAre(MapRace{1, 1}));
}

TEST_F(RankedMenu, HidingTheMenuForgetsTheRoomThatWasLeftAndKeepsOneJustEntered) {
    const auto left = New<Lobby>(), entered = New<Lobby>();
    // Set before the menu opens, so for the menu this is a room the player has come back from.
    MultiplayData::SetCurrentLobbyRoomData(left);
    OpenMenu(PVPSection::Rank);
    Settle(LeaveMenu());
    EXPECT_EQ(Screen(), LayerType::GarageLayer);
    EXPECT_FALSE(MultiplayData::CurrentLobbyRoomData());

    OpenMenu(PVPSection::Rank);
    // Set while the menu is open, so this is a room being entered. Hiding the menu must not clear
    // it, or the room would lose its data on the way in.
    MultiplayData::SetCurrentLobbyRoomData(entered);
    Settle(LeaveMenu());
    EXPECT_EQ(MultiplayData::CurrentLobbyRoomData(), entered);
}

TEST_F(RankedMenu, WithoutAnAnswerTheLeaderboardLeavesNoCover) {
    OpenMenu(PVPSection::LeaderBoard);
    RunSeconds(2);
    // The missing answer is logged as an error, which is part of what this test expects.
    Errors.Expect("GetPVPLeaderBoardResponse is fail");
    EXPECT_FALSE(ScreenReader::Find("Wheel"));
    // The other tab still reacts to a tap, so nothing invisible is left lying over the menu
    // either.
    TapAndWait("RankTab");
    EXPECT_TRUE(ScreenReader::Find("PlayRankButton"));
}

}  // namespace
}  // namespace menu
