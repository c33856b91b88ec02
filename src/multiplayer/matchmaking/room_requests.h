#pragma once

#include "data/records/enums/social_enums.h"
#include "data/records/lobby/lobby_requests.h"
#include "data/records/matchmaking/match_settings.h"
#include "data/records/matchmaking/net_vehicle_info.h"
#include "engine/core/handler.h"
#include "multiplayer/layer.h"

// What the screens ask of the matchmaking server. Each call is one packet; the answers are in matchmaker_messages.h.
// Without a connection all throw `CancelledError`, but for `CmdLeaveRankRoom` and `OnClientChangeData`.
namespace multiplayer::Client_MatchMaking {

/// Ties them to the slots of `MultiplayEventManager`.
void ConnectRequests();

/// Runs the request at once, or as soon as the regions' pings have been reported. Of several that wait, only the last
/// one runs.
void WaitToSendPingMeasurement(Action<> onComplete);

// Rooms.
void OnRefreshListLobbyRoom();
/// The same without waiting for the pings.
void SendRequestListPlayerOnLobby();
void CmdCreateRoom(Shared<CreateRoomRequestData> requestData);
void CmdLeaveLobby();
void CmdDissolveLobby();
/// Starts the race of the player's room without a countdown, if all others there are ready.
void CmdStartGame();
void SendRoomMessage(String message, MessageType messageType);
/// Whenever the player's name or pictures have changed.
void OnClientChangeData();

// Ranked play.
void OnFindRankMatch(Shared<RankSettingInfo> rankSettingInfo);
/// When that cannot be sent, the connection is gone, and the player goes back to the menu's first screen.
void CmdLeaveRankRoom();

}  // namespace multiplayer::Client_MatchMaking
