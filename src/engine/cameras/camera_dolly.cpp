/*
 * Turns the dolly's progress into a world position on its path, for the virtual camera to take.
 */
#include "engine/cameras/camera_dolly.h"

#include "engine/core/describe.h"

namespace engine {

DESCRIBE(CameraPath, FIELD(Points));
DESCRIBE(CameraDolly, FIELD(Path), FIELD(Progress), FIELD(Speed));

Vector3 CameraDolly::PlaceCamera(const VirtualCamera&, float seconds) {
    if (!Path || !IsEnabled()) return GetTransform()->Position();

    // The time is infinite when the camera has just come on, and adding that would spoil
    // `Progress`.
    if (std::isfinite(seconds)) Progress += Speed * seconds;
    return Path->PointAt(Progress);
}

}  // namespace engine
