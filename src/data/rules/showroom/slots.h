#pragma once

#include "data/records/showroom/showroom_data.h"

/// The places of a showroom, by their ids: those for cars count from 0, over all floors.
namespace data::Rules {

inline constexpr int ShowRoomGoldSlotId = -1;  ///< Earns gold, and has no place in the hall.
inline constexpr int ShowRoomSlotsPerFloor = 6;

/// The first level that has the slot; -1 for one that no level has. Its `UnlockSlotPrice` is the slot's.
int LevelOfShowRoomSlot(int slotId);

/// Absent for one that has yet to be unlocked.
Shared<ShowRoomSlot> FindShowRoomSlot(const ShowRoomData& showRoom, int slotId);

bool HoldsCar(const ShowRoomSlot& slot);

/// Leaves it unlocked and empty. Whatever it was earning is gone.
void EmptyShowRoomSlot(ShowRoomSlot& slot);

/// For a car that the owner no longer has. What it has earned so far is forgotten, too.
void RemoveFromShowRoom(ShowRoomData& showRoom, const String& carInstanceId);

}  // namespace data::Rules
