#pragma once

#include "engine/core/event.h"
#include "engine/gui/gui_component.h"
#include "engine/gui/input/pointer_event.h"

namespace engine {

/// Lets content bind methods to presses on its object. It leaves drags to the list that it is in.
class PointerTrigger : public GuiComponent, public IPressHandler, public IClickHandler, public IHoverHandler {
public:
    DESCRIBED(PointerTrigger);

    Event<const PointerEvent&> OnDown;
    Event<const PointerEvent&> OnUp;
    Event<const PointerEvent&> OnClick;
    Event<const PointerEvent&> OnEnter;
    Event<const PointerEvent&> OnExit;

private:
    void OnPointerDown(const PointerEvent& event) override { OnDown.Raise(event); }
    void OnPointerUp(const PointerEvent& event) override { OnUp.Raise(event); }
    void OnPointerClick(const PointerEvent& event) override { OnClick.Raise(event); }
    void OnPointerEnter(const PointerEvent& event) override { OnEnter.Raise(event); }
    void OnPointerExit(const PointerEvent& event) override { OnExit.Raise(event); }
};

}  // namespace engine
