/*
 * Derives an object's tint from whether it is interactable and how many presses it holds; being
 * disabled wins over being pressed. Whether it accepts input is worked out at each call, since
 * groups above may change.
 */
#include "engine/gui/controls/control.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/gui/canvas.h"
#include "engine/gui/input/pointer_router.h"

namespace engine {

DESCRIBE(Control, FIELD(_interactable), FIELD(_pressedTint), FIELD(_disabledTint), METHOD(SetInteractable),
         METHOD(Select));

void Control::SetInteractable(bool interactable) {
    _interactable = interactable;
    ShowState();
}

bool Control::AcceptsInput() const {
    if (!_interactable || !IsActiveAndEnabled()) return false;

    // Starts at the control's own object, and one locked group anywhere above is enough to refuse.
    for (auto object = GetObject(); object; object = object->Parent()) {
        const auto rect = RectTransform::Of(object);
        if (rect && rect->Parts.Fader && !rect->Parts.Fader->IsInteractable()) return false;
    }
    return true;
}

void Control::SetDisabledTint(Color tint) {
    _disabledTint = tint;
    ShowState();
}

void Control::Select() {
    PointerRouter::SetSelected(GetObject());
}

void Control::OnPointerDown(const PointerEvent&) {
    if (AcceptsInput()) ++_presses;
    ShowState();
}

void Control::OnPointerUp(const PointerEvent&) {
    // A release may follow a press that was refused or already dropped, so the count stops at 0.
    _presses = std::max(_presses - 1, 0);
    ShowState();
}

void Control::WhenEnabled() {
    ShowState();
}

void Control::WhenDisabled() {
    _presses = 0;
    // Set directly, because `ShowState` does nothing for a control that is not enabled.
    Parts().Tint = Colors::White;
}

void Control::ShowState() const {
    if (!IsActiveAndEnabled()) return;
    Parts().Tint = !_interactable ? _disabledTint : IsPressed() ? _pressedTint : Colors::White;
}

}  // namespace engine
