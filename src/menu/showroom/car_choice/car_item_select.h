#pragma once

#include "menu/showroom/car_choice/car_item.h"

namespace menu {

/// The frame over the selected car's cell, with the button that puts the car on the chosen slot or takes it off its
/// own.
class ShowRoom_CarItemSelect : public GuiComponent {
public:
    DESCRIBED(ShowRoom_CarItemSelect);

    void OnSelect(Weak<ShowRoom_CarItemBase> cell);
    /// Collects what one slot has earned, if anything waits there.
    static Task<bool> ClaimCurrentItemIncome(int slotId);

    Event<> OnHideSelectCarPanel;  ///< After every attempt to put the car on a slot.
    Event<> OnUnequipCar;

private:
    void WhenCreated() override;
    void LateInFrame() override;

    // Both collect first what waits on the slot, since it would go with the car that stands there.
    Task<> EquipHandle();
    Task<> UnequipHandle();
    /// The slot on which the selected car stands.
    std::optional<int> GetSlotByItemId() const;
    void ShowButtons();
    static void TellOfChange();

    Weak<Button> equipButton;
    Weak<Button> unequipButton;
    Weak<ShowRoom_CarItemBase> _currenSelectItem;
    Shared<data::CarData> _carData;
};

}  // namespace menu
