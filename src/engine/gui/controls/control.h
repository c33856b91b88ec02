#pragma once

#include "engine/gui/gui_component.h"
#include "engine/gui/input/pointer_event.h"

namespace engine {

/// The base of what the player works. Its state tints its whole object, children and all. One that is not interactable
/// still swallows presses; one that is not enabled leaves them to the objects above it.
class Control : public GuiComponent, public IPressHandler {
public:
    DESCRIBED(Control);

    bool IsInteractable() const { return _interactable; }
    void SetInteractable(bool interactable);
    /// Enabled, interactable and in no canvas group that is not.
    bool AcceptsInput() const;
    bool IsPressed() const { return _presses > 0; }

    Color DisabledTint() const { return _disabledTint; }
    void SetDisabledTint(Color tint);

    /// Makes it the selected object.
    void Select();

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;

protected:
    explicit Control(Color pressedTint = {0.75f, 0.75f, 0.75f}) : _pressedTint(pressedTint) {}
    Control(Color pressedTint, Color disabledTint) : _pressedTint(pressedTint), _disabledTint(disabledTint) {}

    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    void ShowState() const;

    bool _interactable = true;
    Color _pressedTint;
    Color _disabledTint = Colors::White.WithAlpha(0.45f);
    int _presses = 0;
};

}  // namespace engine
