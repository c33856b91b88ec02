#include "ui/toggles/tab_groups.h"

#include "engine/core/describe.h"

namespace ui {

DESCRIBE(ToggleGroupFixed, FIELD(_toggles), FIELD(_noUseDisableColor));
DESCRIBE(ToggleEffectorGroup, FIELD(_toggleEffectors), FIELD(_defaultToggle).Optional(), FIELD(InteractableWithOff));

void ToggleGroupFixed::OnToggleValueChanged(bool isOn, Weak<Toggle> toggle) {
    if (!isOn) return;
    for (const auto& each : _toggles) each->SetInteractable(each != toggle);
}

void ToggleGroupFixed::WhenCreated() {
    if (_toggles.empty()) GetToggles();
    for (const auto& toggle : _toggles) {
        toggle->OnValueChanged += Bind(this, [this, toggle](bool isOn) { OnToggleValueChanged(isOn, toggle); });
        if (_noUseDisableColor) toggle->SetDisabledTint(toggle->DisabledTint().WithAlpha(1));
        toggle->SetInteractable(!toggle->IsOn());
    }
}

void ToggleEffectorGroup::TurnOnDefault(Weak<ToggleEffector> toggle) {
    const auto chosen = toggle ? toggle : _defaultToggle;
    if (!chosen) return;

    for (const auto& effector : _toggleEffectors) effector->SetIsOnWithoutNotify(effector == chosen, false);
    if (const auto fixed = Find<ToggleGroupFixed>()) fixed->OnToggleValueChanged(true, chosen->GetToggle());
}

void ToggleEffectorGroup::WhenCreated() {
    if (_toggleEffectors.empty()) GetAllToggleEffector();
    if (InteractableWithOff) return;

    for (const auto& effector : _toggleEffectors) {
        effector->GetToggle()->SetDisabledTint(Colors::White);
        effector->OnToggleEffectorValueChanged += Bind(this, [this, effector](bool isOn) {
            if (isOn) LockOnly(effector);
        });
    }
}

void ToggleEffectorGroup::LockOnly(Weak<ToggleEffector> chosen) {
    for (const auto& effector : _toggleEffectors) effector->SetInteractable(effector != chosen);
}

}  // namespace ui
