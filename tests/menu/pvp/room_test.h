/*
 * Gives the room tests a signed-in player with one equipped car, a ready-made lobby and a record
 * of what would have gone to the server. SetUp replaces the network calls by hooks that append a
 * line to Sent, so a test can compare both the content and the order of the calls. Room builds the
 * lobby, Enter shows it as well, and Update hands a changed one to the game. The lobby is shared
 * with the screen, so a test should keep the object that Enter returns and change that one.
 */
#pragma once

#include "data/records/cars/car_data.h"
#include "data/records/matchmaking/lobby.h"
#include "menu/pvp/open.h"
#include "net/store/garage/cars.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/multiplayer/pvp_selection.h"
#include "tests/menu/shell/shell_test.h"

namespace menu {

/// In a room with Ben, whose id is 2, and a bot. The player's id is 1. `Sent` has what was asked of the server.
class RoomTest : public ShellTest {
protected:
    static constexpr int Me = 1;
    static constexpr int Ben = 2;

    void SetUp() override {
        // Given before the base sets up, since it can only use there what it has by then.
        StandIns = {"TopBarLayer", "PvPMenuLayer", "MainPvPLayer"};
        ShellTest::SetUp();
        const auto car = New<CarData>({.Id = 102, .InstanceID = "mine", .Level = 1, .State = CarState::Equipped});
        // "mine" becomes the player's whole garage. Tests name this InstanceID when they mean the
        // equipped car.
        DataManagerStatic::PlayerData()->CarDatas = {car};
        DataManagerStatic::GetCarDataEquipped(true);
        LoadObjects(
            "[{AudioSource: {}, VoiceChatManager: {JoinChannelAudioClip: ui_tap, LeaveChannelAudioClip: ui_tap}}, "
            "{use: rooms/StartCountdown}]");
        using namespace MultiplayEventManager;
        // Makes the client the member with the id 1, so the lobby's member Tess is the player.
        GetClientPeerId.Set([] { return Me; });
        SendServer_OnClientReady.Set([this](bool isReady) { Sent.push_back(isReady ? "ready" : "not ready"); });
        SendServer_ForceStartLobbyMatch.Set(
            [this](int seconds) { Sent.push_back(fmt::format("start in {}", seconds)); });
        OnReadyAndPlayLobbyRoom.Set([this](int room) { Sent.push_back(fmt::format("confirm {}", room)); });
        SendServer_OnChangeRoomName.Set([this](String name) { Sent.push_back("name " + name); });
        OnDissolveLobby.Set([this] { Sent.push_back("dissolve"); });
        // Joins the listeners by += where the others use Set, so that leaving still does what else
        // hangs on this event.
        SendServer_QuitLobbyRoom += [this] { Sent.push_back("quit"); };
        PvPSelection::SetSelectTab(PVPSection::Lobby);
    }

    // Sets the BaseModel but no VehicleName, so a test can tell when a name has arrived.
    static Shared<MatchParticipantData> Racer(std::string name) {
        return New<MatchParticipantData>({.ProfileData = New<NetProfileData>({.Name = name, .AvatarId = 1}),
                                          .VehicleData = New<NetVehicleInfo>({.BaseModel = "Sport_Kestrel"})});
    }
    static Shared<Client> Player(int id, std::string account, std::string name) {
        const auto player = New<Client>(account);
        player->Id = id;
        player->Data = Racer(name);
        return player;
    }
    static Shared<Lobby> Room(bool isOwn) {
        const auto room = New<Lobby>();
        room->Id = 1001;
        room->State = LobbyState::Waiting;
        room->UpdateSetting(New<LobbySettingData>({.Name = "Harbour",
                                                   .MaxVehicle = 5,
                                                   .NumberOfLaps = 2,
                                                   .MapId = -1,
                                                   .RaceId = -1,
                                                   .NetMultiPlayMode = NetMultiPlayMode::Classic}));
        // The order matters to tests that use an index: the player is Members()[0] and Ben is
        // Members()[1]. With the bot, 3 of the 5 places are taken.
        room->Add(Player(Me, "me", "Tess"));
        room->Add(Player(Ben, "ben", "Ben"));
        room->AddBot(New<Bot>(9, Racer("Gasket")));
        // Comes after both players have been added, so the new owner is already a member.
        room->ChangeRoomOwner(isOwn ? Me : Ben);
        return room;
    }

    Shared<Lobby> Enter(bool isOwn) {
        const auto room = Room(isOwn);
        Settle(ShowLobbyRoomLayer(room));
        return room;
    }
    void Update(const Shared<Lobby>& room) {
        // Raises the event as a message from the server would. The two frames let the screen take
        // it in before a test looks.
        MultiplayEventManager::OnUpdateLobbyRoomData(room);
        RunFrames(2);
    }

    // Looks at the whole hierarchy, so an active button under a hidden parent counts as hidden.
    // The object itself must exist.
    static bool IsShown(std::string_view name) { return Named(name)->IsActiveInHierarchy(); }

    // Grows until a test clears it, so a second phase of a test begins with Sent.clear().
    std::vector<std::string> Sent;
};

}  // namespace menu
