#include "ui/pressing/press_scale.h"

#include <utility>

#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/scene/transform.h"

namespace ui {

DESCRIBE(AnimClickScaleItem, FIELD(duration), FIELD(scaleValue), FIELD(InteractableWithSelectable));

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

}  // namespace ui
