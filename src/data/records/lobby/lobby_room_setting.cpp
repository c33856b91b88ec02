/*
 * Pairs the six fields of the room settings with wire numbers 1 to 6.
 */
#include "data/records/lobby/lobby_room_setting.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(LobbyRoomSetting, WIRE(1, Modes), WIRE(2, NumberOfPlayers), WIRE(3, NumberOfLaps), WIRE(4, TimeToDissolve),
         WIRE(5, InviteTimeOut), WIRE(6, TimeForceReady));

}  // namespace data
