/*
 * Holds the latest dictionary of rooms and redraws the list when a new one arrives or a client
 * joins a room. Both event handlers end in UpdateListRoom, which passes the rooms through
 * RoomsToJoin, shows either the cells or the empty notice, and takes down the waiting cover.
 */
#include "menu/pvp/rooms/list/lobby_list_room_controller.h"

#include <tuple>

#include "engine/core/describe.h"
#include "menu/pvp/rooms/list/room_cell.h"
#include "net/store/player.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "ui/layers/layer_base.h"
#include "ui/popups/response_cover.h"

namespace menu {
namespace {

bool HasPlayer(const Lobby& room) {
    return room.Members().Any([](const Shared<ILobbyMember>& member) {
        // A member can also be something other than a client, such as a bot; the cast then gives
        // null and the member is passed over.
        const auto client = member.As<Client>();
        return client && client->AccountId == DataManagerStatic::AccountID();
    });
}

}  // namespace

DESCRIBE(LobbyListRoomController, FIELD(roomListContent), FIELD(emptyListRoomGO));

void LobbyListRoomController::WhenCreated() {
    using Self = LobbyListRoomController;
    MultiplayEventManager::ClientInLobby_OnGetListLobbyRooms += Bind(this, &Self::OnReceivingLobbyDatas);
    MultiplayEventManager::OnClientJoinLobbyRoom += Bind(this, &Self::OnClientJoinLobbyRoom);
}

void LobbyListRoomController::OnReceivingLobbyDatas(Dictionary<int, Shared<Lobby>> lobbies) {
    // A null dictionary leaves the earlier rooms, the list and the cover as they are.
    if (lobbies.IsNull()) return;
    _lobbies = std::move(lobbies);
    UpdateListRoom();
}

void LobbyListRoomController::OnClientJoinLobbyRoom(int roomId, const Shared<Client>& client) {
    // An unknown room id adds nobody, yet the list is still redrawn. If the client who joined is
    // the player, HasPlayer now drops that room from the list.
    if (const auto room = _lobbies.GetOrDefault(roomId)) room->Add(client);
    UpdateListRoom();
}

void LobbyListRoomController::UpdateListRoom() {
    const auto rooms = RoomsToJoin(_lobbies);
    emptyListRoomGO->SetActive(rooms.IsEmpty());
    roomListContent->Show<RoomInformationsPreviewer>(rooms, &RoomInformationsPreviewer::InitializeRoomData);
    MessageCover::Hide();
}

List<Shared<Lobby>> RoomsToJoin(const Dictionary<int, Shared<Lobby>>& rooms) {
    auto open = rooms.Values().Where([](const Shared<Lobby>& room) {
        return !room->IsPrivate() && room->Owner && !room->Members().IsEmpty() && !HasPlayer(*room);
    });
    open.Sort([](const Shared<Lobby>& a, const Shared<Lobby>& b) {
        const auto rank = [](const Lobby& room) {
            // Tuples compare from left to right, false comes before true, and the negated count
            // puts fuller rooms first. A waiting room with 5 members (false, false, -5) precedes
            // one with 2 (false, false, -2), which precedes a racing one with 7 (false, true, -7);
            // full rooms come last.
            return std::tuple(room.IsFull(), room.State != LobbyState::Waiting, -room.Members().Count());
        };
        return rank(*a) < rank(*b);
    });
    return open;
}

}  // namespace menu
