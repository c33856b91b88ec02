/*
 * Numbers the messages that the matchmaking server sends to a client, as one-byte codes that both
 * ends must agree on. The numbering is separate from `ClientCommand`: `AddBot` is 8 here and 5
 * there.
 */
#pragma once

#include <cstdint>

#include "engine/core/described.h"

namespace data {

/// The second byte of a packet from the matchmaking server to a client.
enum class ClientRemote : std::uint8_t {
    Init = 0,
    UpdateListLobby = 1,
    ClientJoin = 2,
    EnterLobby = 3,
    FailJoinLobbyRoom = 4,
    ClientLeave = 5,
    PromoteToOwner = 6,
    KickOutOfLobby = 7,
    AddBot = 8,
    RemoveBot = 9,
    UpdateLobbySetting = 10,
    StartGame = 11,
    ChangeLobbyName = 12,
    SetReadyStatus = 13,
    // 14 has no enumerator, so this value must stay explicit; counting on from `SetReadyStatus`
    // would shift the codes that follow.
    ChatMessage = 15,
    ChangeVehicle = 16,
    CheckConnection = 17,
    FailToCreateLobby = 18,
    QuickJoinLobbyRoomFail = 19,
    EnterRankRoom = 20,
    ClientJoinRankRoom = 21,
    ClientLeaveRankRoom = 22,
    FailInitByServerFull = 23,
    IsNotLastVersion = 24,
    LobbyDissolve = 25,
    FailInitByExist = 26,
    AddRankBot = 27,
    ReconnectLobbyRoomSuccess = 28,
    ChangeNetworkId = 29,
    ReconnectLobbyRoomFail = 30,
    SetPublicIPAddress = 31,
    ChangeMatchmakerAddress = 32,
};
DESCRIBED_ENUM(ClientRemote);

}  // namespace data
