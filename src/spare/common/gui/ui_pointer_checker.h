#pragma once

#include "common/layer.h"
#include "engine/gui/input/pointer_event.h"
#include "engine/scene/component.h"

namespace common {

/// Tells, and logs, what a pointer does on its object.
class UIPointerChecker : public Component, public IPressHandler, public IClickHandler, public IDragHandler {
public:
    DESCRIBED(UIPointerChecker);

    bool IsDragging = false;
    bool IsClicked = false;  ///< From a click until the pointer next lifts.
    bool IsMouseHeld = false;

    Event<> OnClickEvt;
    Event<> OnPointDownEvt;
    Event<> OnPointUpEvt;
    Event<> OnDragEvt;

private:
    void OnPointerClick(const PointerEvent& event) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
};

}  // namespace common
