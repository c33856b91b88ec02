#pragma once

#include "engine/cameras/virtual_camera.h"

namespace engine {

/// Smooth noise from about -1 to 1 on each axis. Different channels are unrelated.
Vector3 NoiseVector(float time, int channel);

/// Shakes the picture of the virtual camera on its object; the object itself stays still.
class CameraNoise : public Component {
public:
    DESCRIBED(CameraNoise);

    CameraJolt Advance(float seconds);

    float AmplitudeGain = 1;
    float FrequencyGain = 1;

    // The shake at gains of 1.
    Vector3 Shift{0.06f, 0.06f, 0};
    Vector3 Degrees{0.6f, 0.6f, 0.8f};
    float Frequency = 5;

private:
    float _phase = 0;  ///< Summed, so that a change of frequency makes no jump.
};

}  // namespace engine
