#include "ui/pressing/press_scale.h"

#include <utility>

#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/scene/transform.h"

namespace ui {

DESCRIBE(AnimClickScaleItem, FIELD(duration), FIELD(scaleValue), FIELD(InteractableWithSelectable));
DESCRIBE(ButtonAnim, FIELD(_button), FIELD(_duration), FIELD(_ease), FIELD(OnCompleteAnimButton));

namespace {

constexpr float BounceScale = 0.9f;

}  // namespace

void AnimClickScaleItem::OnPointerDown(const PointerEvent&) {
    const auto selectable = InteractableWithSelectable ? Find<Control>() : nullptr;
    if (selectable && !selectable->IsInteractable()) return;

    _shrink.Kill();
    // Buttons also work while the race is paused.
    _shrink = Tweens::Scale(GetTransform(), scaleValue, duration).Unscaled();
    _isShrunk = true;
}

void AnimClickScaleItem::WhenCreated() {
    _scaleOrigin = GetTransform()->LocalScale();
}

void AnimClickScaleItem::Restore() {
    // A mouse that only passes over must not disturb whatever else scales the object.
    if (!std::exchange(_isShrunk, false)) return;
    _shrink.Kill();
    GetTransform()->SetLocalScale(_scaleOrigin);
}

void ButtonAnim::OnClickBtn() {
    _button->SetInteractable(false);
    Tweens::Scale(GetTransform(), BounceScale, _duration / 2)
        .With(_ease)
        .Repeat(2, Loop::Yoyo)
        .OnKill(Bind(this, [this] { OnCompleteAnimButton.Raise(); }));
}

void ButtonAnim::WhenCreated() {
    _button->OnClick += Bind(this, &ButtonAnim::OnClickBtn);
    OnCompleteAnimButton += Bind(this, &ButtonAnim::OnClickDone);
}

}  // namespace ui
