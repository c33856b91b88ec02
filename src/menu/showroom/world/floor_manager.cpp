#include "menu/showroom/world/floor_manager.h"

#include "data/config/showroom_queries.h"
#include "engine/core/describe.h"

namespace menu {

DESCRIBE(ShowRoom_FloorManager, FIELD(_slotPerFloor), FIELD(SlotPositions), FIELD(_slotManager));

void ShowRoom_FloorManager::Setup() {
    ReloadFloor(0);
    _slotManager->CreateSlots(SlotPositions);
}

void ShowRoom_FloorManager::ReloadFloor(int floor) {
    const int upperFloors = ConfigData::GetShowRoomConfig()->ShowRoomFloors.Count();
    if (floor < 0 || floor > upperFloors) throw RangeError(fmt::format("The showroom has no floor {}", floor));

    int id = _slotPerFloor * floor;
    for (const auto& position : SlotPositions) position->Index = id++;
    _slotManager->ReloadSlotId();
}

}  // namespace menu
