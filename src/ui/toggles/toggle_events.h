#pragma once

#include "engine/gui/controls/toggle.h"
#include "ui/layer.h"

namespace ui {

/// Turns a toggle's changes into one event for on and one for off.
class ToggleListener : public Component {
public:
    DESCRIBED(ToggleListener);

    Weak<Toggle> GetToggle() const { return _toggle; }
    /// Raises the event for on or off, but not `OnValueChange`.
    void SetIsOnWithoutNotify(bool isOn);
    void SetInteractable(bool interactable) { _toggle->SetInteractable(interactable); }

    Event<bool> OnValueChange;

private:
    void WhenCreated() override;
    void HandleToggleEvent(bool isOn);

    Weak<Toggle> _toggle;
    Event<> _onToggleSwitchToOn;
    Event<> _onToggleSwitchToOff;
};

}  // namespace ui
