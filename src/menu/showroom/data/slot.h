#pragma once

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/records/player/player_data.h"
#include "data/records/showroom/showroom_config.h"
#include "data/records/showroom/showroom_data.h"
#include "engine/scene/component.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

class ShowRoom_SlotAnimation;

/// One car's place in the hall, as the other parts of the showroom see it.
class IShowRoom_Slot : public Component {
public:
    virtual int ID() const = 0;
    virtual void SetID(int id) = 0;
    virtual ShowRoomSlotState SlotState() const = 0;
    /// Shows the slot in that state.
    virtual void SetSlotState(ShowRoomSlotState state) = 0;

    bool HasCarInSlot() const { return static_cast<bool>(CarData()); }
    virtual Shared<data::CarData> CarData() const = 0;
    /// Puts the record's car on the slot. Ends when its model stands there.
    virtual Task<> SetSlotData(Shared<ShowRoomSlot> slotData, Shared<data::CarData> carData) = 0;
    virtual void ClearCarInSlot() = 0;
    /// What another player's car wears. The player's own cars know it themselves.
    virtual List<Shared<AccessoryData>> OtherAccessoryData() const = 0;
    virtual void SetOtherAccessoryData(List<Shared<AccessoryData>> accessories) = 0;

    virtual void SetMineShowRoom(bool isMineShowRoom, Shared<ShowRoomlevel> showRoomlevel) = 0;
    /// The padlock is for the owner only.
    virtual void SetActiveLockSign() = 0;
    virtual void SetDefaultLed() = 0;
    virtual void ResetSlotLed() = 0;

    /// The lift that raises and lowers the car.
    virtual Weak<ShowRoom_SlotAnimation> SlotAnimation() const = 0;
    /// These turn to the camera.
    virtual const std::vector<Weak<Transform>>& BillBoardObjects() const = 0;
};

}  // namespace menu
