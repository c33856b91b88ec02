#pragma once

#include "engine/core/event.h"
#include "engine/gui/controls/control.h"

namespace engine {

/// Raises an event when a graphic on or below its object is tapped.
class Button : public Control, public IClickHandler {
public:
    DESCRIBED(Button);

    /// What a tap does: nothing, unless the button accepts input.
    void Click();
    void OnPointerClick(const PointerEvent&) override { Click(); }

    Event<> OnClick;
};

}  // namespace engine
