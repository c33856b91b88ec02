/*
 * Registers the names of the lobby's events, of its client, room and slot states, and of the
 * multiplayer modes.
 */
#include "data/records/enums/lobby_enums.h"

#include "engine/core/describe.h"

namespace data {

// Lobby and rank rooms share this one enum but have separate entries, such as EnterLobbyRoom and
// EnterRankRoom.
DESCRIBE_ENUM(MM_Event, None, ClientData, RoomData, TimeOut, RoomManagerData, RequestARoom, SendRoomMessage,
              FindRankMatch, GetListPlayerInLobby, EnterLobbyRoom, EnterRankRoom, GetListLobbyRoom,
              UpdateListRoomClientOut, UpdateListRoomClientIn, UpdateListRoomNewRoom, CreateRoom, JoinRoom,
              ClientQuitLobbyRoom, ClientQuitRankRoom, PlayLobbyRoom, StartLobbyRoom, StartRankRoom, AddBot,
              KickBotLobby, KickPlayerLobby, LockRoom, LockSlot, UpdateLobbyRoomData, ChangeRoomName, OnClientReady,
              OnClientChangeCar, JoinRankRoom, OnClientChangeProfileInformations);
DESCRIBE_ENUM(MM_ClientState, None, FindingRoom, WaitInitRoom);
DESCRIBE_ENUM(MM_RoomState, None, Waiting, Playing);
DESCRIBE_ENUM(LobbySlotState, Empty, Lock, Occupied, Ready, Bot);
// Lock is also a LobbySlotState, where it concerns one slot and not the room.
DESCRIBE_ENUM(LobbyRoomState, Open, Lock);
DESCRIBE_ENUM(MultiPlayMode, None, Classic, TimeCount, Elimination, Rocket, CheckPoint);

}  // namespace data
