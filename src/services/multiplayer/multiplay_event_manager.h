#pragma once

#include "data/records/enums/social_enums.h"
#include "data/records/matchmaking/lobby.h"
#include "engine/core/dictionary.h"
#include "services/events/slots.h"
#include "services/multiplayer/pvp_enums.h"

namespace data {
struct ChatItemData;
class Client;
struct ClientData;
struct CreateRoomRequestData;
struct JoinRoomRequestData;
class Lobby;
struct LobbyRoomData;
struct LobbySettingData;
struct NetVehicleInfo;
struct PlayRoomData;
struct RankSettingInfo;
}  // namespace data

namespace menu {
class ClientInRoom;
}

/// The bridge between the PvP screens and the matchmaking client, which never call each other.
namespace services::MultiplayEventManager {

// What one side asks of the other.

inline constexpr Chain<Shared<ClientData>()> GetClientData;
inline constexpr Chain<int()> GetClientPeerId;
inline constexpr Provider<bool()> IsChatLayerInLobbyRoom;
inline constexpr Provider<bool()> IsAllowedToInvite;

// Requests: the screens call them, and the matchmaking client answers.

inline constexpr Chain<> Call_StartConnect;
inline constexpr Chain<> Call_Disconnect;
inline constexpr Chain<> OnRefreshListLobbyRoom;
inline constexpr Chain<void(Shared<CreateRoomRequestData>)> SendServer_OnCreateLobbyRoom;
inline constexpr Chain<void(Shared<JoinRoomRequestData>)> SendServer_JoinLobbyRoom;
inline constexpr Chain<> OnSendServer_ReconnectLobbyRoom;
inline constexpr Chain<> SendServer_QuitLobbyRoom;
inline constexpr Chain<> SendServer_QuitRankRoom;
inline constexpr Chain<void(int)> OnPlayLobbyRoom;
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
inline constexpr Chain<void(int)> SendEmoteQuickChatInGame;
inline constexpr Chain<void(Shared<RankSettingInfo>)> SendServer_FindRankMatch;
inline constexpr Chain<void(int)> SendRequestListPlayerOnLobby;
inline constexpr Chain<> OnQuickJoinLobbyRoom;
inline constexpr Chain<void(int)> AddBotRoomLobby;

// Notices: the matchmaking client calls them, and the screens listen.

/// By lobby id.
inline constexpr Chain<void(Dictionary<int, Shared<Lobby>>)> ClientInLobby_OnGetListLobbyRooms;
inline constexpr Chain<void(Shared<LobbyRoomData>)> ClientInLobby_OnHasNewLobbyRoom;
inline constexpr Chain<> OnConnectToServerSuccess;
inline constexpr Chain<void(ConnectSeverFailedReason)> OnConnectToServerFailed;
inline constexpr Chain<> OnDisconnectedToServer;
inline constexpr Chain<> OnFailFindStableServer;
inline constexpr Chain<void(Shared<Lobby>)> OnUpdateLobbyRoomData;
inline constexpr Chain<void(Shared<Lobby>)> OnUpdateRankLobbyRoomData;
inline constexpr Chain<void(Shared<Client>)> OnClientLeaveLobbyRoom;
inline constexpr Chain<> OnEnterLobbyRoom;
inline constexpr Chain<void(Shared<Lobby>)> OnCreateRoomSuccess;
inline constexpr Chain<void(LobbyResponseState)> OnCreateRoomFailed;
inline constexpr Chain<void(Shared<Lobby>)> ClientInLobby_OnJoinRoomSuccess;
inline constexpr Chain<void(LobbyResponseState)> OnJoinRoomFailed;
inline constexpr Chain<void(int, Shared<Client>)> OnClientJoinLobbyRoom;
inline constexpr Chain<void(Weak<menu::ClientInRoom>)> OnLobbyParticipantStartUsingMic;
inline constexpr Chain<void(Weak<menu::ClientInRoom>)> OnLobbyParticipantStopUsingMic;
inline constexpr Chain<void(int, int)> ClientInLobby_OnOtherQuitRoom;
inline constexpr Chain<void(Shared<Lobby>)> ClientInRoom_OnOtherQuitRoom;
inline constexpr Chain<void(int)> OnClientQuitRankRoom;
/// The match server's address and port.
inline constexpr Chain<void(String, int, Shared<LobbySettingData>)> OnLobbyRoomPlay;
inline constexpr Chain<void(Shared<PlayRoomData>)> OnStartRankMatch;
inline constexpr Chain<void(Shared<Lobby>, int)> OnFindRankMatchSuccess;
inline constexpr Chain<void(Shared<Client>)> OnOtherClientJoinRankMatch;
inline constexpr Chain<> OnEnterRankMatch;
inline constexpr Chain<void(int, String)> OnARoomChangedNameSucceed;
inline constexpr Chain<void(Shared<Lobby>)> ChangeLobbySetting;
inline constexpr Chain<void(Shared<Lobby>)> ClientInRoom_OnClientReady;
inline constexpr Chain<void(Shared<Lobby>)> ClientInRoom_OnReloadLobbyRoom;
inline constexpr Chain<void(String, Shared<ChatItemData>)> OnReceivedLobbyMessage;
inline constexpr Chain<void(int)> OnReceiveQuickEmoteChatInGame;
inline constexpr Chain<void(List<Shared<ClientData>>)> receivedListPlayerOnLobby;
inline constexpr Chain<void(int, int)> OnClientSendQuickChat;

// Between the screens.

inline constexpr Chain<> ShowPvPMenuLayer;
inline constexpr Chain<void(PVPSection)> StartConnectToServer;
/// Whether to start or stop, what runs at the end, and the seconds.
inline constexpr Chain<void(bool, Action<>, int)> OnForceReadyCountDown;
inline constexpr Chain<void(bool)> OpenLobbyChatLayer;
inline constexpr Chain<> QuitLobbyWithChatLayer;
inline constexpr Chain<> OnPlayerStartUsingMic;
inline constexpr Chain<> OnPlayerStopUsingMic;
inline constexpr Chain<> OnPlayerEnableSpeaker;
inline constexpr Chain<> OnPlayerDisableSpeaker;
inline constexpr Chain<void(Weak<menu::ClientInRoom>)> MuteAnLobbyParticipant;
inline constexpr Chain<void(Weak<menu::ClientInRoom>)> UnMuteAnLobbyParticipant;
/// Account ids.
inline constexpr Chain<void(List<String>)> OnInvitingAnUser;
inline constexpr Chain<> UpdatePVPLeaderBoardNotify;

}  // namespace services::MultiplayEventManager
