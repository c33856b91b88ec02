#pragma once

#include "data/records/enums/social_enums.h"
#include "data/records/matchmaking/lobby.h"
#include "engine/core/dictionary.h"
#include "services/events/slots.h"
#include "services/multiplayer/pvp_enums.h"

namespace data {
struct ChatItemData;
class Client;
struct CreateRoomRequestData;
struct JoinRoomRequestData;
class Lobby;
struct LobbySettingData;
struct NetVehicleInfo;
struct RankSettingInfo;
}  // namespace data

/// The bridge between the PvP screens and the matchmaking client, which never call each other.
namespace services::MultiplayEventManager {

// What one side asks of the other.

inline constexpr Chain<int()> GetClientPeerId;

// Requests: the screens call them, and the matchmaking client answers.

inline constexpr Chain<> Call_StartConnect;
inline constexpr Chain<> Call_Disconnect;
inline constexpr Chain<> OnRefreshListLobbyRoom;
inline constexpr Chain<void(Shared<CreateRoomRequestData>)> SendServer_OnCreateLobbyRoom;
inline constexpr Chain<void(Shared<JoinRoomRequestData>)> SendServer_JoinLobbyRoom;
inline constexpr Chain<> OnSendServer_ReconnectLobbyRoom;
inline constexpr Chain<> SendServer_QuitLobbyRoom;
inline constexpr Chain<> SendServer_QuitRankRoom;
inline constexpr Chain<void(int)> OnReadyAndPlayLobbyRoom;
inline constexpr Chain<void(int, int)> SendServer_OnKickPlayerLobby;
inline constexpr Chain<void(String)> SendServer_OnChangeRoomName;
inline constexpr Chain<void(int, int)> SendServer_OnKickBotLobby;
inline constexpr Chain<> OnDissolveLobby;
inline constexpr Chain<void(bool)> SendServer_OnClientReady;
inline constexpr Chain<void(int)> SendServer_ForceStartLobbyMatch;
inline constexpr Chain<void(Shared<NetVehicleInfo>)> SendServer_OnClientChangeCar;
inline constexpr Chain<void(Shared<LobbySettingData>)> SendServer_UpdateLobbySetting;
inline constexpr Chain<void(String, MessageType)> SendLobbyMessage;
inline constexpr Chain<void(Shared<RankSettingInfo>)> SendServer_FindRankMatch;
inline constexpr Chain<> OnQuickJoinLobbyRoom;
inline constexpr Chain<void(int)> AddBotRoomLobby;

// Notices: the matchmaking client calls them, and the screens listen.

/// By lobby id.
inline constexpr Chain<void(Dictionary<int, Shared<Lobby>>)> ClientInLobby_OnGetListLobbyRooms;
inline constexpr Chain<> OnConnectToServerSuccess;
inline constexpr Chain<void(ConnectSeverFailedReason)> OnConnectToServerFailed;
inline constexpr Chain<> OnDisconnectedToServer;
inline constexpr Chain<> OnFailFindStableServer;
inline constexpr Chain<void(Shared<Lobby>)> OnUpdateLobbyRoomData;
inline constexpr Chain<void(Shared<Lobby>)> OnUpdateRankLobbyRoomData;
inline constexpr Chain<void(Shared<Client>)> OnClientLeaveLobbyRoom;
inline constexpr Chain<> OnEnterLobbyRoom;
inline constexpr Chain<void(int, Shared<Client>)> OnClientJoinLobbyRoom;
inline constexpr Chain<void(int)> OnClientQuitRankRoom;
inline constexpr Chain<void(Shared<Lobby>, int)> OnFindRankMatchSuccess;
inline constexpr Chain<void(Shared<Client>)> OnOtherClientJoinRankMatch;
inline constexpr Chain<void(Shared<Lobby>)> ClientInRoom_OnReloadLobbyRoom;
inline constexpr Chain<void(String, Shared<ChatItemData>)> OnReceivedLobbyMessage;

// Between the screens.

/// Whether to start or stop, what runs at the end, and the seconds.
inline constexpr Chain<void(bool, Action<>, int)> OnForceReadyCountDown;
inline constexpr Chain<> OnPlayerStartUsingMic;
inline constexpr Chain<> OnPlayerStopUsingMic;

}  // namespace services::MultiplayEventManager
