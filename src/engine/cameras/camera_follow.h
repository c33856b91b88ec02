#pragma once

#include "engine/cameras/virtual_camera.h"

namespace engine {

/// The axes along which a follow offset counts.
enum class FollowAxes {
    World,
    Heading,  ///< The target's, without its pitch and roll.
    Target,
};
DESCRIBED_ENUM(FollowAxes);

/// Keeps a virtual camera at an offset from its `Follow` target. When that is a `TargetGroup`, it backs away along the
/// offset until the whole group fits the narrower side of the screen.
class CameraFollow : public Component, public ICameraBody {
public:
    DESCRIBED(CameraFollow);

    Vector3 PlaceCamera(const VirtualCamera& camera, float seconds) override;

    Vector3 Offset{0, 0, -10};
    FollowAxes Axes = FollowAxes::Heading;
    float Lag = 0;  ///< Seconds.
};

}  // namespace engine
