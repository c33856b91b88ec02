#pragma once

#include <cstdint>

#include "engine/core/described.h"

namespace data {

/// The message id at the head of a matchmaking or lobby packet.
enum class MM_Event : std::int16_t {
    None = 0,
    ClientData = 1,
    RoomData = 2,
    TimeOut = 3,
    RoomManagerData = 4,
    RequestARoom = 5,
    SendRoomMessage = 6,
    FindRankMatch = 7,
    GetListPlayerInLobby = 8,
    EnterLobbyRoom = 9,
    EnterRankRoom = 10,
    GetListLobbyRoom = 11,
    UpdateListRoomClientOut = 12,
    UpdateListRoomClientIn = 13,
    UpdateListRoomNewRoom = 14,
    CreateRoom = 15,
    JoinRoom = 16,
    ClientQuitLobbyRoom = 17,
    ClientQuitRankRoom = 18,
    PlayLobbyRoom = 19,
    StartLobbyRoom = 20,
    StartRankRoom = 21,
    AddBot = 22,
    KickBotLobby = 23,
    KickPlayerLobby = 24,
    LockRoom = 25,
    LockSlot = 26,
    UpdateLobbyRoomData = 27,
    ChangeRoomName = 28,
    OnClientReady = 29,
    OnClientChangeCar = 30,
    JoinRankRoom = 31,
    OnClientChangeProfileInformations = 32,
};
DESCRIBED_ENUM(MM_Event);

/// The matchmaking state of a client.
enum class MM_ClientState : std::int32_t { None = 0, FindingRoom = 1, WaitInitRoom = 2 };
DESCRIBED_ENUM(MM_ClientState);

/// The state of a matchmaking room.
enum class MM_RoomState : std::int32_t { None = 0, Waiting = 1, Playing = 2 };
DESCRIBED_ENUM(MM_RoomState);

/// The state of one seat of a lobby room.
enum class LobbySlotState : std::int32_t { Empty = 0, Lock = 1, Occupied = 2, Ready = 3, Bot = 4 };
DESCRIBED_ENUM(LobbySlotState);

/// Whether a lobby room is open to others.
enum class LobbyRoomState : std::int32_t { Open = 0, Lock = 1 };
DESCRIBED_ENUM(LobbyRoomState);

/// The race mode of a PvP room.
enum class MultiPlayMode : std::int32_t {
    None = 0,
    Classic = 1,
    TimeCount = 2,
    Elimination = 3,
    Rocket = 4,
    CheckPoint = 5,
};
DESCRIBED_ENUM(MultiPlayMode);

}  // namespace data
