#include "menu/showroom/world/slot_animation.h"

#include "engine/animation/tweens.h"
#include "engine/core/describe.h"

namespace menu {

DESCRIBE(ShowRoom_SlotAnimation, FIELD(_slotDoor), FIELD(_carContainer), FIELD(_lidTweenDuration),
         FIELD(_carPushTweenDuration), FIELD(_portalTweenDuration), FIELD(_scaleLidMinMax),
         FIELD(_pushCarContainerMinMax), FIELD(_easeType), FIELD(_carSlotSetup), FIELD(_slotPortal));

void ShowRoom_SlotAnimation::WhenCreated() {
    ResetCarContainerPos();
}

void ShowRoom_SlotAnimation::ShowOpening(bool isShown) {
    _slotDoor->GetObject()->SetActive(isShown);
    _slotPortal->Show(isShown);
}

void ShowRoom_SlotAnimation::SetContainerHeight(float height) const {
    const auto position = _carContainer->LocalPosition();
    _carContainer->SetLocalPosition({position.x, height, position.z});
}

Tween ShowRoom_SlotAnimation::LidTween(float endValue, float duration) const {
    return Tweens::Scale(_slotDoor, Along::X, endValue, duration).With(_easeType);
}

/// Moves the lift through the opened floor.
Tween ShowRoom_SlotAnimation::Travel(float from, float to) const {
    const auto scale = _slotDoor->LocalScale();
    _slotDoor->SetLocalScale({_scaleLidMinMax.x, scale.y, scale.z});
    SetContainerHeight(from);

    return Tweens::Sequence(_carContainer)
        .Append(LidTween(_scaleLidMinMax.y, _lidTweenDuration))
        .Append(_slotPortal->OpenPortal(_portalTweenDuration))
        .Append(Tweens::MoveLocal(_carContainer, Along::Y, to, _carPushTweenDuration).With(Ease::InOutQuint))
        .Append(_slotPortal->ClosePortal(_portalTweenDuration));
}

Tween ShowRoom_SlotAnimation::OnShowCar() {
    ShowOpening(true);
    return Travel(_pushCarContainerMinMax.y, _pushCarContainerMinMax.x)
        .Call(Bind(this, [this] { _carSlotSetup->ShakeCar(); }))
        .Append(LidTween(_scaleLidMinMax.x, _lidTweenDuration / 2))
        .Call(Bind(this, &ShowRoom_SlotAnimation::OnTweenCompleted));
}

Tween ShowRoom_SlotAnimation::OnHideCar() {
    ShowOpening(true);
    _sequence.Kill();
    _sequence = Travel(_pushCarContainerMinMax.x, _pushCarContainerMinMax.y)
                    .Append(LidTween(_scaleLidMinMax.x, _lidTweenDuration / 2))
                    .Call(Bind(this, &ShowRoom_SlotAnimation::OnTweenCompleted));
    return _sequence;
}

void ShowRoom_SlotAnimation::OnTweenCompleted() {
    _carSlotSetup->ShakeCar();
    ShowOpening(false);
}

void ShowRoom_SlotAnimation::ResetCarContainerPos() {
    _sequence.Kill();
    const auto scale = _slotDoor->LocalScale();
    _slotDoor->SetLocalScale({_scaleLidMinMax.x, scale.y, scale.z});
    SetContainerHeight(_pushCarContainerMinMax.x);
    ShowOpening(false);
}

}  // namespace menu
