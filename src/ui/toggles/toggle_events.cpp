#include "ui/toggles/toggle_events.h"

#include "engine/core/describe.h"

namespace ui {

DESCRIBE(ToggleListener, FIELD(_toggle), FIELD(_onToggleSwitchToOn), FIELD(_onToggleSwitchToOff), FIELD(OnValueChange),
         METHOD(SetIsOnWithoutNotify), METHOD(SetInteractable));

void ToggleListener::SetIsOnWithoutNotify(bool isOn) {
    if (_toggle) _toggle->SetIsOnWithoutNotify(isOn);
    (isOn ? _onToggleSwitchToOn : _onToggleSwitchToOff).Raise();
}

void ToggleListener::WhenCreated() {
    _toggle->OnValueChanged += Bind(this, &ToggleListener::HandleToggleEvent);
}

void ToggleListener::HandleToggleEvent(bool isOn) {
    OnValueChange.Raise(isOn);
    (isOn ? _onToggleSwitchToOn : _onToggleSwitchToOff).Raise();
}

}  // namespace ui
