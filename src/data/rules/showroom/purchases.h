#pragma once

#include "data/records/chests/chest_messages.h"
#include "data/records/showroom/showroom_data.h"
#include "data/records/showroom/showroom_messages.h"
#include "data/rules/change.h"

/// What an owner buys for the showroom.
namespace data::Rules {

/// The first choice is free.
Change SelectShowRoomSex(const Shared<PlayerData>& player, const Shared<ShowRoomData>& showRoom,
                         const SelectShowRoomSexRequest& request);
Change UnlockShowRoomSlot(const Shared<PlayerData>& player, const Shared<ShowRoomData>& showRoom,
                          const UnlockSlotRequest& request);
/// What a finished period has earned waits at the slots, since the next ones are longer.
Change UpgradeShowRoomLevel(const Shared<PlayerData>& player, const Shared<ShowRoomData>& showRoom, DateTime now);
/// A floor is sold at its own level only, and before the next one.
Change UpgradeShowRoomFloor(const Shared<PlayerData>& player, const Shared<ShowRoomData>& showRoom);
/// Pays for one chest.
Change OpenShowroomChest(const Shared<PlayerData>& player, const OpenChestRequestData& request);

}  // namespace data::Rules
