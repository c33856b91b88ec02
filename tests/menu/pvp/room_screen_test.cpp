/*
 * Tests the lobby room's screen, the countdown to its start and the list of rooms, with the server
 * replaced by the hooks of RoomTest. A test usually enters a room, changes the shared Lobby
 * object, passes it to Update as if the server had sent it, and then looks at the buttons or at
 * Sent. Changing the object without Update is not enough to count on the screen following. The
 * time tests rely on sums of seconds, so their numbers belong together.
 */
#include "data/config/pvp_queries.h"
#include "data/records/lobby/lobby_room_setting.h"
#include "engine/core/application.h"
#include "engine/gui/controls/dropdown.h"
#include "engine/gui/controls/input_field.h"
#include "menu/pvp/rooms/list/lobby_list_room_controller.h"
#include "menu/pvp/rooms/slots/lobby_room_slot.h"
#include "menu/pvp/rooms/start/room_content.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/multiplayer/pvp_screens.h"
#include "tests/menu/pvp/room_test.h"
#include "ui/layers/open_layer.h"

namespace menu {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

using RoomScreen = RoomTest;

TEST_F(RoomScreen, OffersWhatTheRoleAndTheStateAllow) {
    struct Case {
        const char* Name;
        bool IsOwner;
        bool IsReady;
        std::vector<std::string> Shown;
    };
    const std::vector<std::string> buttons{"ReadyButton",  "UnReadyButton",      "StartGameButton",
                                           "AddBotButton", "EditRoomNameButton", "SettingRoomButton"};
    // The four cases cross owner with ready. Being ready swaps StartGameButton or ReadyButton for
    // UnReadyButton, while the owner's other three buttons stay.
    const Case cases[] = {
        {"member", false, false, {"ReadyButton"}},
        {"ready member", false, true, {"UnReadyButton"}},
        {"owner", true, false, {"StartGameButton", "AddBotButton", "EditRoomNameButton", "SettingRoomButton"}},
        {"ready owner", true, true, {"UnReadyButton", "AddBotButton", "EditRoomNameButton", "SettingRoomButton"}},
    };
    for (const auto& [name, isOwner, isReady, shown] : cases) {
        const auto room = Enter(isOwner);
        room->SetReadyStatus(Me, isReady);
        Update(room);
        for (const auto& button : buttons)
            EXPECT_EQ(IsShown(button), std::ranges::count(shown, button) > 0) << name << button;
        // A player who has declared himself ready can no longer change the car.
        EXPECT_EQ(Named<Button>("ChangeCarButton")->IsInteractable(), !isReady) << name;
        EXPECT_EQ(IsShown("Slots/Slot/AddClientButton"), false) << "taken";
        // Closed before the next case, so that Enter shows a new layer and no button is left from
        // this one.
        Settle(CloseLayer(LayerType::LobbyRoomLayer));
    }
}

TEST_F(RoomScreen, ShowsANameAsItIsWritten) {
    const auto room = Room(false);
    room->ChangeName("<size=400>Big");
    // Members()[1] is Ben, as Room adds the player first. Both names are changed before the layer
    // is shown, which is why Enter is not used here.
    room->Members()[1]->Data->ProfileData->Name = "<b>Ben";
    Settle(ShowLobbyRoomLayer(room));
    EXPECT_TRUE(ShowsText("<size=400>Big"));
    EXPECT_TRUE(ShowsText("<b>Ben"));
}

TEST_F(RoomScreen, IsRenamedOnlyToAnotherNameThatCanBeRead) {
    Enter(true);
    TapAndWait("EditRoomNameButton");
    // Both names must be refused once the spaces around them are gone: the first is then empty,
    // the second equals the present name "Harbour". The popup stays open for another try.
    for (const char* const name : {"   ", " Harbour "}) {
        Named<InputField>("InputRoomNameField")->SetText(name);
        TapAndWait("ConfirmButton");
        EXPECT_TRUE(IsShown("PopupChangeRoomName")) << name;
    }
    EXPECT_THAT(Sent, IsEmpty());

    // The outer spaces are cut off and the inner one is kept, so the server gets "Night race".
    Named<InputField>("InputRoomNameField")->SetText(" Night race ");
    TapAndWait("ConfirmButton");
    EXPECT_THAT(Sent, ElementsAre("name Night race"));
}

TEST_F(RoomScreen, IsDissolvedOnceItsOwnerHasNotTouchedItForLong) {
    constexpr int wait = 60;
    // Changed before the room is entered, so the screen finds the short wait from its start.
    ConfigData::GetLobbyRoomSetting()->TimeToDissolve = wait;
    const auto room = Enter(true);
    RunSeconds(wait - 10);
    Update(room);
    // The tap comes after 50 seconds. Another 50 make 100 in all but only 50 since the tap, so
    // nothing is sent. The 15 after that make 65, which is past the wait of 60.
    Tap("RoomName");
    RunSeconds(wait - 10);
    EXPECT_THAT(Sent, IsEmpty()) << "a touch begins the wait anew";
    RunSeconds(15);
    EXPECT_THAT(Sent, ElementsAre("dissolve"));
}

TEST_F(RoomScreen, IsLeftByTheBackKeyOnlyWhenItIsOnTop) {
    Enter(true);
    TapAndWait("SettingRoomButton");
    // The first press is taken by the settings above the room, so the server hears nothing. Only
    // the second one reaches the room and quits it.
    PressKey(Key::Escape);
    Settle();
    EXPECT_THAT(Sent, IsEmpty());

    PressKey(Key::Escape);
    Settle();
    EXPECT_THAT(Sent, ElementsAre("quit"));
    EXPECT_FALSE(MultiplayData::CurrentLobbyRoomData());
}

TEST_F(RoomScreen, IsLeftOnTheServerTooWhenAnotherSectionTakesItsPlace) {
    Enter(true);
    // A full-screen popup covers the room without ending the stay in it.
    Settle(QuickShowStack({LayerType::PvPMenuLayer}, ShowLayerType::PopupFullScreen));
    EXPECT_THAT(Sent, IsEmpty()) << "it lies below";

    // A new root takes the room off the stack, and the server must be told just as when the player
    // leaves by hand.
    Settle(QuickShowStack({LayerType::MainPvPLayer}, ShowLayerType::Root));
    EXPECT_THAT(Sent, ElementsAre("quit"));
    EXPECT_FALSE(MultiplayData::CurrentLobbyRoomData());
}

TEST_F(RoomScreen, ItsSettingsOfferNoFewerPlacesThanAreTaken) {
    Shared<LobbySettingData> sent;
    // Replaces the hook so that the whole setting can be looked at after it has been sent.
    MultiplayEventManager::SendServer_UpdateLobbySetting.Set([&](Shared<LobbySettingData> setting) { sent = setting; });
    Enter(true);
    TapAndWait("SettingRoomButton");
    // Tess, Ben and the bot take three places, so the choice begins at 3 although the room is set
    // to 5.
    EXPECT_THAT(Named<Dropdown>("NumberOfPlayers")->Options(), ElementsAre("3", "4", "5", "6"));

    // SetValue takes an index, not a number of players: index 3 of "3", "4", "5", "6" is "6". In
    // the same way index 0 of the laps gives 1, where the room had 2.
    Named<Dropdown>("NumberOfPlayers")->SetValue(3);
    Named<Dropdown>("Choice/NumberOfLaps")->SetValue(0);
    TapAndWait("PrivateRoomToggle");
    TapAndWait("SaveButton");
    ASSERT_TRUE(sent);
    EXPECT_EQ(sent->MaxVehicle, 6);
    EXPECT_EQ(sent->NumberOfLaps, 1);
    EXPECT_TRUE(sent->IsPrivate);
    // The name is not edited here, yet it must travel with the setting, or saving would lose it.
    EXPECT_EQ(sent->Name, "Harbour");
}

// The start.

using RoomStart = RoomTest;

TEST_F(RoomStart, WaitsLongerForThoseWhoAreNotReady) {
    const auto room = Enter(true);
    TapAndWait("StartGameButton");
    TapAndWait("OkButton");
    // Ben is the one other human in the room. While he is not ready the start is 10 seconds away,
    // and once he is, 5. The bot does not lengthen the wait.
    room->SetReadyStatus(Ben, true);
    Update(room);
    TapAndWait("StartGameButton");
    TapAndWait("OkButton");
    EXPECT_THAT(Sent, ElementsAre("start in 10", "start in 5"));
}

TEST_F(RoomStart, EachPlayerCountsDownWhileTheOwnerIsReady) {
    const auto room = Enter(false);
    // Ben owns this room, so his being ready starts the count on the player's side, without a word
    // to the server yet.
    room->SetReadyStatus(Ben, true);
    Update(room);
    EXPECT_TRUE(PvPScreens::IsCountDownReady());
    // The count is still running after 8 seconds and over after 12. Had the update in between
    // begun it anew, only 4 seconds would have passed at the check.
    RunSeconds(8);
    Update(room);  // Does not begin anew.
    EXPECT_THAT(Sent, IsEmpty());
    RunSeconds(4);
    EXPECT_THAT(Sent, ElementsAre("confirm 1001"));

    Sent.clear();
    // The owner steps back and becomes ready again, which begins a second count. It is withdrawn
    // after 2 seconds, and the 15 that follow would be enough for a whole count to end.
    room->SetReadyStatus(Ben, false);
    Update(room);
    room->SetReadyStatus(Ben, true);
    Update(room);
    RunSeconds(2);
    room->SetReadyStatus(Ben, false);
    Update(room);
    RunSeconds(15);
    EXPECT_THAT(Sent, IsEmpty()) << "the owner has taken it back";
}

TEST_F(RoomStart, APauseCountsToo) {
    // Moves the clock on while the game is paused, so the time passes without frames. The new time
    // is worked out once, when the clock is set, and the clock then returns that same moment.
    const auto pauseFor = [this](int seconds) {
        Application::SetPaused(true);
        DateTime::SetUtcClock([now = DateTime::UtcNow().AddSeconds(seconds)] { return now; });
        Application::SetPaused(false);
        RunFrames();
    };
    const auto room = Enter(false);
    room->SetReadyStatus(Ben, true);
    Update(room);
    // 7 seconds of pause and 5 of play make the same 12 as in the test before. The 5 alone would
    // not do, since 8 seconds were too few there.
    pauseFor(7);
    RunSeconds(5);
    EXPECT_THAT(Sent, ElementsAre("confirm 1001"));

    bool isCutOff = false;
    // Added beside the existing listeners. A pause of 60 seconds cuts the player off only if it
    // falls into a running count, so the same pause is tried without one first.
    MultiplayEventManager::Call_Disconnect += [&] { isCutOff = true; };
    room->SetReadyStatus(Ben, false);
    Update(room);
    pauseFor(60);
    EXPECT_FALSE(isCutOff) << "nothing was counting";
    room->SetReadyStatus(Ben, true);
    Update(room);
    pauseFor(60);
    EXPECT_TRUE(isCutOff);
}

TEST_F(RoomStart, KnowsWhichTracksThePlayerHasOpened) {
    const auto isOpen = [](int map, int race, int finishedRaces) {
        return RoomContent::IsMapAndRaceUnlocked({.MapId = map, .RaceId = race}, finishedRaces);
    };
    const int needed = ConfigData::GetRacePvPInfo(0, 2)->MatchesToUnlock;
    // Guards the checks below: with 0 needed races, needed - 1 would be negative and show nothing.
    ASSERT_GT(needed, 0);
    // A map and race of -1 are open before any race is finished. An unknown map such as 99 stays
    // closed even with a race of -1.
    EXPECT_TRUE(isOpen(-1, -1, 0));
    EXPECT_TRUE(isOpen(0, -1, needed));
    EXPECT_FALSE(isOpen(0, 2, needed - 1));
    EXPECT_TRUE(isOpen(0, 2, needed));
    EXPECT_FALSE(isOpen(99, -1, needed));
}

// The list.

TEST_F(RoomScreen, TheListBeginsWithTheRoomsThatAreBestToJoin) {
    const auto room = [](int id, int places, int members, LobbyState state, bool isPrivate = false) {
        const auto made = New<Lobby>();
        made->Id = id;
        made->State = state;
        made->UpdateSetting(
            New<LobbySettingData>({.MaxVehicle = static_cast<std::uint8_t>(places), .IsPrivate = isPrivate}));
        // The ids are kept apart by the room's own: room 4 gets the members 40, 41 and 42.
        for (int member = 0; member < members; ++member) made->Add(Player(id * 10 + member, "someone", "Someone"));
        return made;
    };
    auto rooms = Dictionary<int, Shared<Lobby>>::New();
    for (const auto& open : {room(1, 4, 4, LobbyState::Waiting), room(2, 6, 3, LobbyState::Playing),
                             room(3, 6, 2, LobbyState::Waiting), room(4, 6, 3, LobbyState::Waiting),
                             room(5, 6, 1, LobbyState::Waiting, true), room(6, 6, 0, LobbyState::Waiting)})
        rooms.Add(open->Id, open);
    // This room is owned by the player. Its Id is 1001 although its key is 7, so 1001 would appear
    // below if it were listed.
    rooms.Add(7, Room(true));
    // Waiting rooms with free places come first, the fuller ahead: room 4 with 3 of 6, then room 3
    // with 2 of 6. Room 2 is already playing and room 1 is full with 4 of 4, so they follow. The
    // private room 5, the empty room 6 and the player's own are left out.
    EXPECT_THAT(RoomsToJoin(rooms).Select([](const auto& open) { return open->Id; }), ElementsAre(4, 3, 2, 1));
}

}  // namespace
}  // namespace menu
