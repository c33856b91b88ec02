#pragma once

#include "menu/showroom/cars/car_slot_setup.h"
#include "menu/showroom/world/slot_led.h"

namespace menu {

/// Lifts a slot's car up through the floor, and down again.
class ShowRoom_SlotAnimation : public Component {
public:
    DESCRIBED(ShowRoom_SlotAnimation);

    /// These play at once; or join them into a sequence, in the same frame.
    Tween OnShowCar();
    Tween OnHideCar();
    /// Ends a hiding, with the car up.
    void ResetCarContainerPos();
    /// So that the next car is not seen before it rises.
    void WaitBelow() { SetContainerHeight(_pushCarContainerMinMax.y); }

private:
    void WhenCreated() override;
    Tween Travel(float from, float to) const;
    Tween LidTween(float endValue, float duration) const;
    void ShowOpening(bool isShown);
    void SetContainerHeight(float height) const;
    void OnTweenCompleted();

    Weak<Transform> _slotDoor;  ///< The lid: it opens by growing along x.
    Weak<Transform> _carContainer;
    float _lidTweenDuration = 0.5f;  ///< To open. It closes twice as fast.
    float _carPushTweenDuration = 1.5f;
    float _portalTweenDuration = 0.5f;
    Vector2 _scaleLidMinMax{0, 0.4f};
    Vector2 _pushCarContainerMinMax{0, -5};  ///< The container's height with the car on show, and with it hidden.
    Ease _easeType = Ease::InQuart;
    Weak<ShowRoom_CarSlotSetup> _carSlotSetup;
    Weak<ShowRoom_SlotPortal> _slotPortal;

    Tween _sequence;
};

}  // namespace menu
