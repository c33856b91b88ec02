/*
 * Turns pointer callbacks into events and flags that others can poll.
 */
#include "spare/common/gui/ui_pointer_checker.h"

#include "engine/core/describe.h"

namespace common {

DESCRIBE(UIPointerChecker, FIELD(OnClickEvt), FIELD(OnPointDownEvt), FIELD(OnPointUpEvt), FIELD(OnDragEvt));

void UIPointerChecker::OnPointerClick(const PointerEvent&) {
    Log::Info("OnPointerClick");
    IsClicked = true;
    OnClickEvt.Raise();
}

void UIPointerChecker::OnPointerDown(const PointerEvent&) {
    Log::Info("OnPointerDown");
    OnPointDownEvt.Raise();
    // Set after the event, so its listeners still read the flag's former value, unlike those of a
    // click or a drag.
    IsMouseHeld = true;
}

void UIPointerChecker::OnDrag(const PointerEvent&) {
    Log::Info("OnDrag");
    IsDragging = true;
    OnDragEvt.Raise();
}

void UIPointerChecker::OnPointerUp(const PointerEvent&) {
    Log::Info("OnPointerUp");
    // Cleared before the event, so listeners to the release find all three flags down.
    IsDragging = IsClicked = IsMouseHeld = false;
    OnPointUpEvt.Raise();
}

}  // namespace common
