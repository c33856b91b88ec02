#pragma once

#include "engine/gui/controls/button.h"
#include "engine/gui/rect_transform.h"
#include "menu/showroom/data/slot.h"

namespace menu {

/// The two buttons over a car of the player's own: to change it, and to look at it. They follow the car on the screen,
/// as far as this object's rectangle goes.
class ShowRoom_SelectSlotUI : public Component {
public:
    DESCRIBED(ShowRoom_SelectSlotUI);

    void SetUp(Action<> change, Action<> info);
    void SetUIAtWorldPosition(Weak<IShowRoom_Slot> slot);
    void HideSelectSlotUI();

private:
    void WhenCreated() override;
    void LateInFrame() override;

    Weak<RectTransform> _selectSlotUI;  ///< Switched off while there is nothing to choose, or it is out of sight.
    Weak<Button> _changeSlotItem;
    Weak<Button> _viewItemInfor;
    float _height = 2;  ///< Above the slot, in metres.
    Event<> _onStartShow;
    Event<> _onStartHide;  ///< This switches the buttons off, at once or with a motion.

    Weak<IShowRoom_Slot> _slot;
};

}  // namespace menu
