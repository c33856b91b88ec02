#pragma once

#include "engine/scene/transform.h"
#include "race/track/race_path.h"

// The geometry that hazards share.

namespace race {

/// The unit vector along the horizontal part; zero when there is none.
inline Vector3 LevelDirection(Vector3 vector) {
    return Normalized(Vector3(vector.x, 0, vector.z));
}

/// Whether the point lies behind the object's own position and heading.
inline bool LiesBehind(const Transform& viewer, Vector3 point) {
    return Dot(viewer.Forward(), point - viewer.Position()) < 0;
}

/// Of the loaded track, which must be there.
const RacePath& HazardPath();

/// So far to the right of the point, and above it.
inline Vector3 Beside(const DirectionalPoint& point, float offset, float height) {
    return point.Position + point.Right() * offset + point.Normal * height;
}

/// Puts the object beside the point, facing along the path or against it.
inline void PlaceBeside(Transform& object, const DirectionalPoint& point, float offset, float height,
                        bool isBackwards = false) {
    object.SetPositionAndRotation(Beside(point, offset, height), isBackwards ? point.RotationO() : point.Rotation());
}

}  // namespace race
