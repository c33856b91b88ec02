#pragma once

#include "engine/cameras/virtual_camera.h"
#include "engine/math/spline.h"

namespace engine {

/// A smooth path in its object's own space, so it moves with whatever carries it.
class CameraPath : public Component {
public:
    DESCRIBED(CameraPath);

    /// A point of the path in the world, by the fraction of its length.
    Vector3 PointAt(float fraction) const {
        return GetTransform()->TransformPoint(Points.AtFraction(fraction).Position);
    }

    Spline Points;
};

/// Carries a virtual camera along a path.
class CameraDolly : public Component, public ICameraBody {
public:
    DESCRIBED(CameraDolly);

    Vector3 PlaceCamera(const VirtualCamera& camera, float seconds) override;

    Weak<CameraPath> Path;
    float Progress = 0;  ///< The fraction of the path. A timeline's shot runs it from 0 to 1.
    float Speed = 0;     ///< Progress a second while the camera is shown.
};

}  // namespace engine
