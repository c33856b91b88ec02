#include "race/camera/camera_switches.h"

#include "common/events/channels.h"
#include "engine/core/describe.h"
#include "services/analytics/analytics.h"
#include "services/user/user_data.h"

namespace race {

DESCRIBE(ToggleSwitchCam, FIELD(Toggle), FIELD(CamMode));
DESCRIBE(SwitchCameraControl, FIELD(_cameraMode), FIELD(_toggleSwitchCam));
DESCRIBE(SwitchCameraToggle, FIELD(_cameraMode), FIELD(_toggleSwitchCam), FIELD(_onToggleSwitchToOn),
         FIELD(_onToggleSwitchToOff));

namespace {

void ChooseCameraMode(IntegerVariable& variable, int mode) {
    variable.SetValue(mode);
    UserData::SetCameraMode(mode);
    ChannelCenter::Invoke(Channels::SwitchCam);
}

}  // namespace

void SwitchCameraControl::SwitchCamera(int index) {
    FirebaseManager::SetUserProperty("camera_version", std::to_string(index + 1));
    ChooseCameraMode(*_cameraMode, index);
}

void SwitchCameraControl::WhenCreated() {
    if (UserData::Current().IsCameraABTestSubject) GetObject()->SetActive(false);

    const int stored = UserData::SettingData()->CameraMode;
    for (const ToggleSwitchCam& entry : _toggleSwitchCam) {
        entry.Toggle->OnValueChanged += Bind(this, [this, entry](bool isOn) {
            if (isOn) SwitchCamera(entry.CamMode);
            entry.Toggle->SetInteractable(!isOn);
        });
        entry.Toggle->SetIsOnWithoutNotify(entry.CamMode == stored);
        entry.Toggle->SetInteractable(entry.CamMode != stored);
    }
}

void SwitchCameraToggle::SwitchCamera(bool isOn) {
    ChooseCameraMode(*_cameraMode, isOn ? 1 : 0);
}

void SwitchCameraToggle::ChangeUIMode() {
    const bool isOn = _cameraMode->Value() == 1;
    _toggleSwitchCam->SetIsOnWithoutNotify(isOn);  // Or showing "off" for a third mode would choose the first.
    (isOn ? _onToggleSwitchToOn : _onToggleSwitchToOff).Raise();
}

void SwitchCameraToggle::WhenCreated() {
    _toggleSwitchCam->OnValueChanged += Bind(this, &SwitchCameraToggle::SwitchCamera);
}

void SwitchCameraToggle::WhenEnabled() {
    ChangeUIMode();
    ChannelCenter::Invoke(Channels::SwitchCam);
    ChannelCenter::AddListener(Channels::SwitchCam, Bind(this, &SwitchCameraToggle::ChangeUIMode));
}

void SwitchCameraToggle::WhenDisabled() {
    ChannelCenter::RemoveListener(Channels::SwitchCam, Bind(this, &SwitchCameraToggle::ChangeUIMode));
}

}  // namespace race
