#pragma once

#include "engine/cameras/camera_noise.h"
#include "engine/math/curve.h"
#include "race/basics/interaction.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

/// A trigger that shakes the camera once, when the player's car touches it or any other reactor. The camera is the one
/// that was live when it started.
class CameraShakeReactor : public Component, public IInteractable {
public:
    DESCRIBED(CameraShakeReactor);

    void Interact(Weak<BaseCarController> vehicle) override;
    void StartShake() { StartRoutine(ShakeAlongCurve()); }

private:
    void WhenStarted() override;
    void WhenEnabled() override;
    void WhenDisabled() override;

    void ListenTo(Weak<BaseCarController> car);
    Routine ShakeAlongCurve();

    float _power = 1;
    float _frequency = 1;
    float _duration = 0.5f;  ///< Of the curve. The shake ends after a second whatever this is.
    Curve _shakeCurve;

    Weak<CameraNoise> _noise;
    Weak<BaseCarController> _car;
    bool _isShaking = false;
};

}  // namespace race
