#include "services/multiplayer/multiplay_data.h"

#include "engine/core/global.h"
#include "services/multiplayer/multiplay_event_manager.h"

namespace services::MultiplayData {
namespace {

struct BridgeState {
    Shared<Lobby> Room;
    Shared<Lobby> RankRoom;
    Shared<Client> OwnClient;
};

BridgeState& Bridge() {
    return Global<BridgeState>();
}

}  // namespace

Shared<Lobby> CurrentLobbyRoomData() {
    return Bridge().Room;
}

void SetCurrentLobbyRoomData(Shared<Lobby> lobby) {
    Bridge().Room = std::move(lobby);
}

Shared<Client> ClientData() {
    return Bridge().OwnClient;
}

void SetClientData(Shared<Client> client) {
    Bridge().OwnClient = std::move(client);
}

Shared<Lobby> CurrentRankLobbyRoomData() {
    auto& room = Bridge().RankRoom;
    if (!room) {
        room = New<Lobby>();
        room->ChangeMap(-1, -1);
    }
    return room;
}

int LobbyId() {
    return Bridge().Room ? Bridge().Room->Id : -1;
}

int GetNetworkId() {
    const auto own = ClientData();
    return own && own->Data ? own->Data->NetWorkId : -1;
}

int GetMyVehicleId() {
    const auto own = ClientData();
    if (!own || !Bridge().Room) return -1;

    return Bridge().Room->Members().FindIndex([&](const Shared<ILobbyMember>& member) {
        const auto client = member.As<Client>();
        return client && client->AccountId == own->AccountId;
    });
}

bool IsClientRoomOwner() {
    const auto room = Bridge().Room;
    return room && room->Owner && room->Owner->Id == MultiplayEventManager::GetClientPeerId();
}

Shared<LobbyRoomLayerData> ConvertRoomData(const Shared<LobbyRoomData>& roomData, bool isOwner) {
    const auto members = roomData->Members.Select([](const Shared<data::ClientData>& member) {
        return New<LobbyRoomMember>(
            {member->NickName, member->AvatarId, member->BorderId, member->RegionId, member->CarId, member->RankPoint});
    });
    return New<LobbyRoomLayerData>(
        {roomData->RoomId, "Room " + std::to_string(roomData->OwnerId) + "'s", members, isOwner});
}

List<Shared<ChatItemData>> GetRoomChatData() {
    return Bridge().Room->CurrentLobbyChatData;
}

void ClearRoomChatData() {
    if (const auto room = Bridge().Room) room->CurrentLobbyChatData = List<Shared<ChatItemData>>::New();
}

void MuteClientInLobby(const String& accountId) {
    if (const auto room = Bridge().Room) room->MutedParticipants.Add(accountId);
}

void UnmuteClientInLobby(const String& accountId) {
    if (const auto room = Bridge().Room) room->MutedParticipants.Remove(accountId);
}

bool IsClientBeingMuted(const String& accountId) {
    return Bridge().Room && Bridge().Room->MutedParticipants.Contains(accountId);
}

void ClearLobbyMutedClients() {
    if (const auto room = Bridge().Room) room->MutedParticipants.Clear();
}

}  // namespace services::MultiplayData
