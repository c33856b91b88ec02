#pragma once

#include "data/rules/showroom/slots.h"
#include "menu/showroom/world/slot_manager.h"

namespace menu {

/// The hall has the places of one floor, and this gives them the slots of the floor that is in view.
class ShowRoom_FloorManager : public Component {
public:
    DESCRIBED(ShowRoom_FloorManager);

    /// Makes the slots, for the ground floor.
    void Setup();
    /// Fails for a floor that the design does not have.
    void ReloadFloor(int floor);

private:
    int _slotPerFloor = Rules::ShowRoomSlotsPerFloor;
    std::vector<Weak<ShowRoom_SlotPosition>> SlotPositions;
    Weak<ShowRoom_SlotManager> _slotManager;
};

}  // namespace menu
