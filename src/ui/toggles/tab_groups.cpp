/*
 * Locks the chosen tab of a group and frees the rest, for plain toggles and for effectors. Members
 * come from content or, if it lists none, from a search at creation.
 */
#include "ui/toggles/tab_groups.h"

#include "engine/core/describe.h"

namespace ui {

DESCRIBE(ToggleGroupFixed, FIELD(toggles), FIELD(noUseDisableColor));
DESCRIBE(ToggleEffectorGroup, FIELD(toggleEffectors), FIELD(defaultToggle).Optional(), FIELD(InteractableWithOff));

void ToggleGroupFixed::OnToggleValueChanged(bool isOn, Weak<Toggle> toggle) {
    // With tabs A, B and C, B going on locks B and frees the others. A going off changes nothing.
    if (!isOn) return;
    for (const auto& each : toggles) each->SetInteractable(each != toggle);
}

void ToggleGroupFixed::WhenCreated() {
    if (toggles.empty()) GetToggles();
    for (const auto& toggle : toggles) {
        toggle->OnValueChanged += Bind(this, [this, toggle](bool isOn) { OnToggleValueChanged(isOn, toggle); });
        if (noUseDisableColor) toggle->SetDisabledTint(toggle->DisabledTint().WithAlpha(1));
        // The starting state raises no event, so a tab that is already on is locked here.
        toggle->SetInteractable(!toggle->IsOn());
    }
}

void ToggleEffectorGroup::TurnOnDefault(Weak<ToggleEffector> toggle) {
    const auto chosen = toggle ? toggle : defaultToggle;
    if (!chosen) return;

    for (const auto& effector : toggleEffectors) effector->SetIsOnWithoutNotify(effector == chosen, false);
    // The silent change does not reach the toggles' OnValueChanged listeners, so a
    // ToggleGroupFixed has to be told directly.
    if (const auto fixed = Find<ToggleGroupFixed>()) fixed->OnToggleValueChanged(true, chosen->GetToggle());
}

void ToggleEffectorGroup::WhenCreated() {
    if (toggleEffectors.empty()) GetAllToggleEffector();
    if (InteractableWithOff) return;

    for (const auto& effector : toggleEffectors) {
        effector->GetToggle()->SetDisabledTint(Colors::White);
        effector->OnToggleEffectorValueChanged += Bind(this, [this, effector](bool isOn) {
            if (isOn) LockOnly(effector);
        });
    }
}

void ToggleEffectorGroup::LockOnly(Weak<ToggleEffector> chosen) {
    for (const auto& effector : toggleEffectors) effector->SetInteractable(effector != chosen);
}

}  // namespace ui
