/*
 * Judges position by the sign of a cross or dot product, or by viewport coordinates, so no
 * direction needs normalising.
 */
#include "common/geometry/relative_position.h"

#include "engine/render/camera.h"

namespace common::QuorUtilGP {

bool IsTargetOnRight(Weak<Transform> host, Weak<Transform> target) {
    return host && target && Cross(host->Forward(), target->Position() - host->Position()).y > 0;
}

bool IsTargetInFront(Weak<Transform> host, Weak<Transform> target) {
    return host && target && Dot(host->Forward(), target->Position() - host->Position()) > 0;
}

// The edges count as visible; `z > 0` rules out points behind the camera.
bool CheckVisibilityInCam(Vector3 worldPosition, Weak<Camera> camera) {
    const Vector3 point = camera->WorldToViewportPoint(worldPosition);
    return point.x >= 0 && point.x <= 1 && point.y >= 0 && point.y <= 1 && point.z > 0;
}

}  // namespace common::QuorUtilGP
