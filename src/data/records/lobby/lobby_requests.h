#pragma once

#include "data/records/enums/lobby_enums.h"
#include "data/records/record.h"

namespace data {

/// Asks for a new room.
struct CreateRoomRequestData {
    DESCRIBED(CreateRoomRequestData);

    int MaxCarInRoom{};
    MultiPlayMode Mode{};
    int MapIndex{};  ///< -1 leaves it to chance, as for `RaceIndex`.
    int RaceIndex{};
    int NumberOfLaps{};
};

/// Asks to enter a room.
struct JoinRoomRequestData {
    DESCRIBED(JoinRoomRequestData);

    int RoomId{};
};

/// Locks or opens a room.
struct LockRoomRequestData {
    DESCRIBED(LockRoomRequestData);

    int RoomId{};
    bool IsLock{};
};

/// Locks or opens one seat.
struct LockSlotRequestData {
    DESCRIBED(LockSlotRequestData);

    int RoomId{};
    int SlotIndex{};
    bool IsLock{};
};

/// Has the social server invite players to a room.
struct LobbyInvitation {
    DESCRIBED(LobbyInvitation);

    int LobbyID{};
    List<String> Invitees{};  ///< Account ids.
    String InviterName{};
};

}  // namespace data
