#pragma once

#include "common/components/singleton.h"
#include "race/camera/zoom_formats.h"
#include "race/vehicle/attachments/attachment.h"
#include "race/vehicle/vehicle_slots.h"

namespace race {

class RacerCamera;

/// The settings of the blink's zoom.
class BlinkConfig : public Component {
public:
    DESCRIBED(BlinkConfig);

    float DelayTimeBlinkIn = 0.1f;
    float BlinkDistance = 50;
};

/// Where the effects on the player's car ask the driving camera for a wider view. It hears of nitro, boosters,
/// blinks and the thunderbolt and fiction skills by itself.
class CameraFovManager : public GameSingleton<CameraFovManager> {
public:
    DESCRIBED(CameraFovManager);

    ListCamFormat& Formats() { return _formats; }
    CamFormat CalculateCamData() { return _formats.GetValue(); }

    void AddNitroCameraFov() { _formats.AddNitroZoomOut(); }
    void RemoveNitroCameraFov() { _formats.RemoveNitroZoomOut(); }
    void AddBoosterCamFov() { _formats.AddBoosterZoomOut(); }
    void RemoveBoosterCameraFov() { _formats.RemoveBoosterZoomOut(); }
    void AddMeteorCameraFov() { _formats.AddMeteorZoomOut(); }
    void RemoveMeteorCameraFov() { _formats.RemoveMeteorZoomOut(); }
    void AddThunderBoltCameraFov() { _formats.AddThunderBoltZoomOut(); }
    void RemoveThunderBoltCameraFov() { _formats.RemoveThunderBoltZoomOut(); }
    void AddFictionCameraFov() { _formats.AddFictionZoomOut(); }
    void RemoveFictionCameraFov() { _formats.RemoveFictionZoomOut(); }

    /// Also lets the camera turn fast enough to keep up with the jump, until a while after the removal.
    void AddBlinkCameraFov();
    void RemoveBlinkCameraFov();
    /// A blink's zoom for a moment.
    void HandleBlinkChangeCameraFOV();
    /// The same for `GetTimeBlinkIn` seconds.
    void HandleClientPlayerStartBlink() { ZoomForBlink(GetTimeBlinkIn()); }
    float GetTimeBlinkIn() const;

private:
    void WhenStarted() override { StartRoutine(ListenToPlayerCar()); }
    void WhenEnabled() override;
    void WhenDisabled() override;

    void ZoomForSpeed(SpeedZoom cause, bool begins);
    Routine ListenToPlayerCar();
    void SetListening(bool listens);
    void ZoomForBlink(float seconds);

    ListCamFormat _formats;
    Weak<RacerCamera> _cam;
    Weak<BaseCarController> _controller;
    Weak<BlinkConfig> blinkConfig;
};

/// Holds the nitro's zoom for a while, then detaches itself.
class CameraFovAttachment : public Attachment {
public:
    DESCRIBED(CameraFovAttachment);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrame() override;

    float _duration = 2;
    float _timer = 0;
};

}  // namespace race
