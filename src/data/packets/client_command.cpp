/*
 * Describes the members of `ClientCommand` to the engine, from lobby and rank queue requests to
 * chat and profile updates, so that generic code can enumerate them.
 */
#include "data/packets/client_command.h"

#include "engine/core/describe.h"

namespace data {

DESCRIBE_ENUM(ClientCommand, Init, GetLobbyList, CreateLobby, JoinRoom, LeaveLobbyRoom, AddBot, KickBot, KickPlayer,
              UpdateLobbySetting, ChangeLobbyName, SetReadyStatus, ChangeCar, StartGame, QueueRank, CancelQueueRank,
              Chat, ChangeProfile, SendConnectionMeasurement, QuickJoinLobbyRoom, DissolveLobbyRoom, ReconnectLobbyRoom,
              UpdateProfile, UpdateServerLatencies, ReadyStartGame, ForceStartLobbyMatch);

}  // namespace data
