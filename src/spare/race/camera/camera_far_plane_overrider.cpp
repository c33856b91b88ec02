/*
 * Writes its far plane once, on creation, into the race cameras listed on the blackboard, passing
 * over empty entries; later cameras are not touched.
 */
#include "spare/race/camera/camera_far_plane_overrider.h"

#include "engine/core/describe.h"
#include "race/blackboard/game_world.h"
#include "race/camera/racer_camera.h"

namespace race {

DESCRIBE(CameraFarPlaneOverrider, FIELD(_farClipPlane));

void CameraFarPlaneOverrider::WhenCreated() {
    for (const auto& vs : GameWorld::Data().GetValue(BlackboardKeys::RaceCameras)) {
        if (vs && vs->camera) vs->camera->Far = _farClipPlane;
    }
}

}  // namespace race
