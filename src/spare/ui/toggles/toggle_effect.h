#pragma once

#include "engine/gui/controls/toggle.h"
#include "ui/layer.h"

namespace ui {

/// The same, but it also tells the state that the toggle is created in.
class ToggleEffect : public Component {
public:
    DESCRIBED(ToggleEffect);

    void ToggleValueChanged(bool isOn) { (isOn ? OnToggleOn : OnToggleOff).Raise(); }

    Event<> OnToggleOn;
    Event<> OnToggleOff;

private:
    void WhenCreated() override;

    Weak<Toggle> _toggle;
};

}  // namespace ui
