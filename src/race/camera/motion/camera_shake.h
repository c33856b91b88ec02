#pragma once

#include "engine/cameras/camera_noise.h"
#include "race/layer.h"

namespace race {

/// Shakes the virtual camera of its object for a while, through its `CameraNoise`. Without one it does nothing.
class CameraShake : public Component {
public:
    DESCRIBED(CameraShake);

    void Shake() { Shake(_shakeTime); }
    void Shake(float time) { Shake(time, _shakeIntensty, _frequency); }
    void Shake(float time, float intensty, float frequency);
    void StopShake() { Shake(-1, 0, 0); }

private:
    void WhenStarted() override;
    void EachFrame() override;

    float _shakeIntensty = 1.2f;
    float _frequency = 3;
    float _shakeTime = 0.2f;

    Weak<CameraNoise> _cbmp;
    float _timer = 0;
};

}  // namespace race
