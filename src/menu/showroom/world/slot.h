#pragma once

#include "menu/showroom/data/slot.h"
#include "menu/showroom/world/slot_animation.h"

namespace menu {

/// Marks a car's place in the hall.
class ShowRoom_SlotPosition : public Component {
public:
    DESCRIBED(ShowRoom_SlotPosition);

    int Index = 0;  ///< The id of its slot on the floor in view.
};

class ShowRoom_Slot : public IShowRoom_Slot {
public:
    DESCRIBED(ShowRoom_Slot);

    int ID() const override { return _id; }
    void SetID(int id) override { _id = id; }
    ShowRoomSlotState SlotState() const override { return _slotState; }
    void SetSlotState(ShowRoomSlotState state) override;

    Shared<data::CarData> CarData() const override { return _carData; }
    Task<> SetSlotData(Shared<ShowRoomSlot> slotData, Shared<data::CarData> carData) override;
    void ClearCarInSlot() override;
    List<Shared<AccessoryData>> OtherAccessoryData() const override { return _otherAccessoryData; }
    void SetOtherAccessoryData(List<Shared<AccessoryData>> accessories) override { _otherAccessoryData = accessories; }

    void SetMineShowRoom(bool isMineShowRoom, Shared<ShowRoomlevel> showRoomlevel) override;
    void SetActiveLockSign() override;
    void SetDefaultLed() override { _slotLed->SetDefaultLed(); }
    void ResetSlotLed() override { _slotLed->ResetColor(); }

    Weak<ShowRoom_SlotAnimation> SlotAnimation() const override { return _slotAnimation; }
    const std::vector<Weak<Transform>>& BillBoardObjects() const override { return _billBoardObjects; }
    /// The lift, with the car on it.
    Weak<Transform> CarContainer() const { return _carContainer; }

private:
    ShowRoom_CarSlotSetup::EquippedParts PartsOfCar() const;

    std::vector<Weak<SceneObject>> _slotStates;  ///< What shows each state, from `Locked` on.
    Weak<ShowRoom_SlotLed> _slotLed;
    Weak<ShowRoom_CarSlotSetup> _carSlotSetup;
    Weak<SceneObject> _plusSign;  ///< Invites the owner to put a car here.
    Weak<Transform> _carContainer;
    Weak<ShowRoom_SlotAnimation> _slotAnimation;
    std::vector<Weak<Transform>> _billBoardObjects;

    int _id = 0;
    ShowRoomSlotState _slotState = ShowRoomSlotState::Locked;
    Shared<data::CarData> _carData;
    List<Shared<AccessoryData>> _otherAccessoryData;
    bool _isMineShowRoom = false;
    Shared<ShowRoomlevel> _showRoomlevel;
};

}  // namespace menu
