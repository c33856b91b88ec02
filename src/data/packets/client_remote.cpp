/*
 * Lists the enumerators of `ClientRemote` for the description that its header declares.
 */
#include "data/packets/client_remote.h"

#include "engine/core/describe.h"

namespace data {

// Listed by name, without values: `ChatMessage` stands at index 14 here but has the value 15, so a
// position is not a code.
DESCRIBE_ENUM(ClientRemote, Init, UpdateListLobby, ClientJoin, EnterLobby, FailJoinLobbyRoom, ClientLeave,
              PromoteToOwner, KickOutOfLobby, AddBot, RemoveBot, UpdateLobbySetting, StartGame, ChangeLobbyName,
              SetReadyStatus, ChatMessage, ChangeVehicle, CheckConnection, FailToCreateLobby, QuickJoinLobbyRoomFail,
              EnterRankRoom, ClientJoinRankRoom, ClientLeaveRankRoom, FailInitByServerFull, IsNotLastVersion,
              LobbyDissolve, FailInitByExist, AddRankBot, ReconnectLobbyRoomSuccess, ChangeNetworkId,
              ReconnectLobbyRoomFail, SetPublicIPAddress, ChangeMatchmakerAddress);

}  // namespace data
