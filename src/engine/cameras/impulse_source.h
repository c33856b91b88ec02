#pragma once

#include "engine/cameras/virtual_camera.h"

namespace engine {

/// Sends out knocks that shake the virtual cameras nearby and die away, in game time. They outlive their source.
class ImpulseSource : public Component {
public:
    DESCRIBED(ImpulseSource);

    /// The sum of the knocks that are felt there now.
    static CameraJolt JoltAt(Vector3 position);

    /// At its own place, with its own `Velocity`.
    void Generate() { GenerateAt(GetTransform()->Position(), Velocity); }
    /// `velocity` is the direction and strength of the first swing, along the camera's axes.
    void GenerateAt(Vector3 position, Vector3 velocity);

    Vector3 Velocity{0, -1, 0};
    float Amplitude = 0.25f;  ///< Units of shift for each unit of velocity.
    float Frequency = 9;      ///< Swings a second.
    float Duration = 0.4f;
    float Range = 100;  ///< At which it has faded to nothing; 0 is felt everywhere.
};

}  // namespace engine
