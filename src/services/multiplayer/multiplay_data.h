#pragma once

#include "data/records/lobby/lobby_room.h"
#include "data/records/matchmaking/lobby.h"
#include "services/layer.h"

namespace services {

struct LobbyRoomMember {
    String NickName{};
    int AvatarId{};
    int BorderId{};
    int RegionId{};
    int CarId{};
    int RankPoint{};
};

/// A room as a screen is handed it.
struct LobbyRoomLayerData {
    int RoomID{};
    String RoomName{};
    List<Shared<LobbyRoomMember>> Members = List<Shared<LobbyRoomMember>>::New();
    bool IsOwner{};
};

/// What the PvP screens and the matchmaking client share. Without a current lobby, changes to it do nothing.
namespace MultiplayData {

/// The room that the player is in; absent outside one.
Shared<Lobby> CurrentLobbyRoomData();
void SetCurrentLobbyRoomData(Shared<Lobby> lobby);
/// The player's own record; absent until the matchmaking server has accepted the connection.
Shared<Client> ClientData();
void SetClientData(Shared<Client> client);
/// The lobby of the ranked search. It is made on first use, with -1 for its map and race.
Shared<Lobby> CurrentRankLobbyRoomData();

// Each of these three is -1 when it is not known.

int LobbyId();
int GetNetworkId();
/// The player's place among the current lobby's members.
int GetMyVehicleId();

bool IsClientRoomOwner();
Shared<LobbyRoomLayerData> ConvertRoomData(const Shared<LobbyRoomData>& roomData, bool isOwner);

/// Throws `MissingError` without a current lobby.
List<Shared<ChatItemData>> GetRoomChatData();
void ClearRoomChatData();

/// One who is muted twice has to be unmuted twice.
void MuteClientInLobby(const String& accountId);
void UnmuteClientInLobby(const String& accountId);
bool IsClientBeingMuted(const String& accountId);
void ClearLobbyMutedClients();

}  // namespace MultiplayData
}  // namespace services
