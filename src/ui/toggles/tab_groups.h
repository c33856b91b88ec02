#pragma once

#include <vector>

#include "ui/layer.h"
#include "ui/toggles/toggle_effector.h"

namespace ui {

/// Keeps the toggle that is on from being tapped again. A `ToggleGroup` is what switches the others off.
class ToggleGroupFixed : public Component {
public:
    DESCRIBED(ToggleGroupFixed);

    void OnToggleValueChanged(bool isOn, Weak<Toggle> toggle);
    /// Takes the active toggles on and below the object. One that content gives no list does so by itself.
    void GetToggles() { toggles = FindAllInChildren<Toggle>(); }

private:
    void WhenCreated() override;

    std::vector<Weak<Toggle>> toggles;
    bool noUseDisableColor = true;
};

/// The same for effectors, with a default tab.
class ToggleEffectorGroup : public Component {
public:
    DESCRIBED(ToggleEffectorGroup);

    const std::vector<Weak<ToggleEffector>>& ToggleEffectors() const { return toggleEffectors; }
    /// Takes the active effectors on and below the object. One that content gives no list does so by itself.
    void GetAllToggleEffector() { toggleEffectors = FindAllInChildren<ToggleEffector>(); }
    /// Silently and at once. Without a tab it takes the default one, if there is one.
    void TurnOnDefault(Weak<ToggleEffector> toggle = {});

    bool InteractableWithOff = false;  ///< The group leaves its toggles' interactability and tint alone.

private:
    void WhenCreated() override;
    void LockOnly(Weak<ToggleEffector> chosen);

    std::vector<Weak<ToggleEffector>> toggleEffectors;
    Weak<ToggleEffector> defaultToggle;
};

}  // namespace ui
