#pragma once

#include <cstdint>

#include "engine/core/described.h"

namespace data {

/// The first byte of a matchmaking packet: the sender's role.
enum class Header : std::uint8_t { Matchmaker = 0, ServerAllocator = 1, Client = 2, Server = 3 };

/// The second byte of a packet from the client to the matchmaking server.
enum class ClientCommand : std::uint8_t {
    Init = 0,
    GetLobbyList = 1,
    CreateLobby = 2,
    JoinRoom = 3,
    LeaveLobbyRoom = 4,
    AddBot = 5,
    KickBot = 6,
    KickPlayer = 7,
    UpdateLobbySetting = 8,
    ChangeLobbyName = 9,
    SetReadyStatus = 10,
    ChangeCar = 11,
    StartGame = 12,
    QueueRank = 13,
    CancelQueueRank = 14,
    Chat = 15,
    ChangeProfile = 16,
    SendConnectionMeasurement = 17,
    QuickJoinLobbyRoom = 18,
    DissolveLobbyRoom = 19,
    ReconnectLobbyRoom = 20,
    UpdateProfile = 21,
    UpdateServerLatencies = 22,
    ReadyStartGame = 23,
    ForceStartLobbyMatch = 24,
};
DESCRIBED_ENUM(ClientCommand);

}  // namespace data
