#include "data/records/lobby/lobby_requests.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(CreateRoomRequestData, WIRE(1, MaxCarInRoom), WIRE(2, Mode), WIRE(3, MapIndex), WIRE(4, RaceIndex),
         WIRE(5, NumberOfLaps));
DESCRIBE(JoinRoomRequestData, WIRE(1, RoomId));
DESCRIBE(LockRoomRequestData, WIRE(1, RoomId), WIRE(2, IsLock));
DESCRIBE(LockSlotRequestData, WIRE(1, RoomId), WIRE(2, SlotIndex), WIRE(3, IsLock));
DESCRIBE(LobbyInvitation, WIRE(1, LobbyID), WIRE(2, Invitees), WIRE(3, InviterName));

}  // namespace data
