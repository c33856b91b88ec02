#pragma once

#include <vector>

#include "common/variables/variable_object.h"
#include "engine/gui/controls/toggle.h"
#include "race/layer.h"

// Both write the camera mode to its variable and to the player's settings, and raise `Channels::SwitchCam`.

namespace race {

struct ToggleSwitchCam {
    DESCRIBED(ToggleSwitchCam);

    Weak<engine::Toggle> Toggle;
    int CamMode = 0;
};

/// A toggle for each driving camera. It hides itself from the subjects of the camera test.
class SwitchCameraControl : public Component {
public:
    DESCRIBED(SwitchCameraControl);

    void SwitchCamera(int index);

private:
    void WhenCreated() override;

    Weak<IntegerVariable> _cameraMode;
    std::vector<ToggleSwitchCam> _toggleSwitchCam;
};

/// One toggle, which is off for camera 0 and on for camera 1.
class SwitchCameraToggle : public Component {
public:
    DESCRIBED(SwitchCameraToggle);

    void SwitchCamera(bool isOn);
    /// Shows the current mode.
    void ChangeUIMode();

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;

    Weak<IntegerVariable> _cameraMode;
    Weak<Toggle> _toggleSwitchCam;
    Event<> _onToggleSwitchToOn;
    Event<> _onToggleSwitchToOff;
};

}  // namespace race
