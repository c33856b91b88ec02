#include "ui/toggles/toggle_events.h"

#include "engine/core/describe.h"

namespace ui {

DESCRIBE(ToggleListener, FIELD(_toggle), FIELD(_onToggleSwitchToOn), FIELD(_onToggleSwitchToOff), FIELD(OnValueChange),
         METHOD(SetIsOnWithoutNotify), METHOD(SetInteractable));
DESCRIBE(ToggleEffect, FIELD(_toggle), FIELD(OnToggleOn), FIELD(OnToggleOff), METHOD(ToggleValueChanged));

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

void ToggleEffect::WhenCreated() {
    _toggle->OnValueChanged += Bind(this, &ToggleEffect::ToggleValueChanged);
    ToggleValueChanged(_toggle->IsOn());
}

}  // namespace ui
