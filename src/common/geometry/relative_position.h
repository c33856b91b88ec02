#pragma once

#include "common/layer.h"
#include "engine/math/rotation.h"
#include "engine/scene/transform.h"

namespace engine {
class Camera;
}

/// Where one thing lies, seen from another.
namespace common::QuorUtilGP {

/// Points from `to` to `from`.
inline Vector3 GetDirection(Vector3 from, Vector3 to) {
    return from - to;
}
inline float GetDistance(Vector3 from, Vector3 to) {
    return Distance(from, to);
}
/// The boundary is in range.
inline bool DistanceInRange(Vector3 from, Vector3 to, float range) {
    return SqrLength(to - from) <= range * range;
}

/// About the vertical axis.
inline Vector3 Rotate(Vector3 vector, float degree) {
    return Euler(0, degree, 0) * vector;
}
/// Gives `normDir` as it is when there is no duration.
inline Vector3 ConvertDistanceToVelocity(float distance, float duration, Vector3 normDir) {
    return duration <= 0 ? normDir : normDir * (distance / duration);
}

// False on the border between the two sides, and when either is absent. Right is judged on the ground plane.
bool IsTargetOnRight(Weak<Transform> host, Weak<Transform> target);
bool IsTargetInFront(Weak<Transform> host, Weak<Transform> target);

bool CheckVisibilityInCam(Vector3 worldPosition, Weak<Camera> camera);

}  // namespace common::QuorUtilGP
