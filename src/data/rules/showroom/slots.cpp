/*
 * Looks slots up by id, in the configured levels or in the owner's showroom, and clears those
 * whose car is gone.
 */
#include "data/rules/showroom/slots.h"

#include "data/config/showroom_queries.h"

namespace data::Rules {

int LevelOfShowRoomSlot(int slotId) {
    // `MaxSlot` is exclusive. If two levels have 6 and 12, slot 5 gives 0, slot 6 gives 1, and
    // slot 12 gives -1.
    return ConfigData::GetShowRoomConfig()->ShowRoomlevels.FindIndex(
        [&](const auto& level) { return slotId >= 0 && slotId < level->MaxSlot; });
}

Shared<ShowRoomSlot> FindShowRoomSlot(const ShowRoomData& showRoom, int slotId) {
    return showRoom.ShowRoomCarSlots.Find([&](const auto& slot) { return slot->Id == slotId; });
}

bool HoldsCar(const ShowRoomSlot& slot) {
    return slot.Data && slot.Data->Type == ShowRoomItemType::Car;
}

void EmptyShowRoomSlot(ShowRoomSlot& slot) {
    slot = {.Id = slot.Id, .State = ShowRoomSlotState::Unlocked};
}

void RemoveFromShowRoom(ShowRoomData& showRoom, const String& carInstanceId) {
    for (const auto& slot : showRoom.ShowRoomCarSlots) {
        if (slot->Data && slot->Data->InstanceId == carInstanceId) EmptyShowRoomSlot(*slot);
    }
    // Coins are recorded by car, apart from the slots, so emptying a slot does not remove them.
    showRoom.EarnCoinByItems.RemoveAll([&](const auto& earned) { return earned->InstanceId == carInstanceId; });
}

}  // namespace data::Rules
