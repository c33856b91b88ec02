/*
 * Opens the lobby room and the popups that belong to it, with no server behind them. Room builds a
 * lobby from Player and Racer and makes this device its first client. MakeFriendsToInvite fills
 * the friend list and answers the question of who is online. Popups that lie over the room are
 * opened from the callback of ShowLobbyRoomLayer, so the room's own objects are there for them to
 * use.
 */
#include "data/records/social/chat.h"
#include "engine/scene/scene.h"
#include "menu/pvp/open.h"
#include "menu/pvp/rooms/slots/client_in_room.h"
#include "menu/pvp/rooms/slots/popup_lobby_room_action.h"
#include "menu/shared/players/list_button_data.h"
#include "net/store/garage/own_vehicle_info.h"
#include "net/store/social/friends.h"
#include "services/events/friend_events.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "tests/driver/screens.h"
#include "ui/layers/open_layer.h"

namespace driver {
namespace {

// Both the peer id reported for this device and the id of the first client in the room. The two
// must agree for the room to recognise the player.
constexpr int Self = 1;

// One `look` number sets three pictures: 5 gives avatar 5, border 5 % 4 = 1 and region 5 % 5 = 0.
// An empty `car` keeps the vehicle info of the player's own car.
Shared<MatchParticipantData> Racer(std::string name, int look, int points, std::string_view car) {
    const auto racer = New<MatchParticipantData>();
    racer->ProfileData = New<NetProfileData>({.Name = name,
                                              .AvatarId = static_cast<std::uint8_t>(look),
                                              .BorderId = static_cast<std::uint8_t>(look % 4),
                                              .RegionId = static_cast<std::uint8_t>(look % 5),
                                              .RankPoint = points});
    racer->VehicleData = NetVehicleInfoSupport::GetNetVehicleInfo();
    if (!car.empty()) {
        racer->VehicleData->BaseModel = car;
        // The name is what follows the first underscore, so "Sport_Vesper" becomes "Vesper".
        // Without an underscore, find returns npos, npos + 1 wraps to 0, and the whole text is
        // used.
        racer->VehicleData->VehicleName = car.substr(car.find('_') + 1);
    }
    return racer;
}

// The text id follows from the number, so 3 becomes "player3". MakeFriendsToInvite builds its
// account ids in the same form, and a change here must be made there too.
Shared<Client> Player(int id, std::string name, int look, int points, std::string_view car) {
    const auto player = New<Client>("player" + std::to_string(id));
    player->Id = id;
    player->Data = Racer(name, look, points, car);
    return player;
}

/// A full room that the player owns.
Shared<Lobby> Room(int places) {
    // Set before the room is built, so that code asking for the peer id already gets Self.
    MultiplayEventManager::GetClientPeerId.Set([] { return Self; });
    const auto room = New<Lobby>();
    room->Id = 20417;
    room->State = LobbyState::Waiting;
    // `places` is narrowed to eight bits, so it must lie between 0 and 255.
    room->UpdateSetting(New<LobbySettingData>({.Name = "Friday night at the harbour",
                                               .MaxVehicle = static_cast<std::uint8_t>(places),
                                               .NumberOfLaps = 2,
                                               .MapId = 0,
                                               .RaceId = 0,
                                               .NetMultiPlayMode = NetMultiPlayMode::Classic}));
    // Three clients and one bot join. With the 6 places that the callers ask for, two stay free.
    room->Add(Player(Self, "Ann", 1, 1240, ""));
    room->Add(Player(2, "MMMMMMMMMMMMMM", 5, 18'600, "Sport_Vesper"));
    room->Add(Player(3, "Cy", 3, 90, "Sport_Kestrel"));
    room->AddBot(New<Bot>(9, Racer("Gasket", 4, 900, "Sport_Vesper")));
    // Comes after player 2 has been added, since the status belongs to a member of the room.
    room->SetReadyStatus(2, true);
    return room;
}

void MakeFriendsToInvite() {
    auto relations = List<Shared<PlayerInfoLeaderboard>>::New();
    for (const char* const name : {"Marisol", "MMMMMMMMMMMMMM", "kaito.k", "Zoë", "Cy", "Ines", "TurboTim", "Yuki"}) {
        // Read before the friend is added, so it starts at 0. Cy, at index 4, gets "player3", the
        // id that Cy has in the room, along with avatar 5, border 0 and region 5. The room and the
        // friend list thus share a person.
        const int index = relations.Count();
        relations.Add(New<PlayerInfoLeaderboard>({.AccountID = "player" + std::to_string(index - 1),
                                                  .NickName = name,
                                                  .AvatarID = 1 + index % 6,
                                                  .BorderID = index % 4,
                                                  .RegionID = 1 + index,
                                                  .State = FriendStatus::Accept}));
    }
    // Replies without a server. The first id asked for is reported offline and the others online,
    // so both states appear in the list. An empty request gives an empty reply, as First is then
    // not reached.
    EventManager::CheckAccountsOnline.Set([](List<String> ids) -> Task<Shared<CheckAccountsOnlineResponseData>> {
        const auto reply = New<CheckAccountsOnlineResponseData>();
        for (const auto& id : ids) reply->OnlineAccounts.Add(id, id != ids.First());
        co_return reply;
    });
    DataManagerStatic::SetFriendResponseDataOverride(New<GetFriendResponseData>({relations}));
}

// The popup needs a ClientInRoom from the scene, so it waits for the room's callback. Index 1
// takes the second one found, which requires at least two to exist by then.
void TapPlayerInRoom() {
    ShowLobbyRoomLayer(Room(6), [] {
        ShowPopupLobbyRoomAction(
            {.ClientInRoom = Scenes::FindAll<ClientInRoom>().at(1), .ShowPosition = FingerAt({260, 340})});
    });
}

const ScreenSet rooms{
    {LayerType::LobbyRoomLayer, [] { ShowLobbyRoomLayer(Room(6)); }},
    {LayerType::PopupLobbyInvite,
     [] {
         MakeFriendsToInvite();
         ShowLobbyRoomLayer(Room(6), [] { ShowPopupLobbyInvite(); });
     }},
    {LayerType::PopupSettingLobbyRoom, [] { ShowPopupSettingLobbyRoom(Room(6)); }},
    {LayerType::PopupLobbyRoomAction, TapPlayerInRoom},
    {LayerType::LobbyRoomChangeNameLayer,
     [] { QuickShowStack({LayerType::LobbyRoomChangeNameLayer}, ShowLayerType::PopupNormal); }},
    {LayerType::PopupMultiPlayChatAction,
     [] {
         // "player7" is none of the room's three clients, and the friends' ids end at "player6",
         // so the chat popup shows someone who is neither.
         ShowLobbyRoomLayer(Room(6), [] {
             ShowPopupMultiPlayChatAction(
                 {.Id = "player7", .IsBlock = false, .PlayerName = "Benedikt.Racer", .clickPos = FingerAt({-340, 40})});
         });
     }},
};

}  // namespace
}  // namespace driver
