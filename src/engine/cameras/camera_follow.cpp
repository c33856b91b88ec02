/*
 * Works out where a following camera should stand: the offset is turned into the chosen axes,
 * lengthened if a target group needs more room, and approached with a lag.
 */
#include "engine/cameras/camera_follow.h"

#include <algorithm>

#include "engine/cameras/target_group.h"
#include "engine/core/describe.h"
#include "engine/platform/screen.h"

namespace engine {

DESCRIBE_ENUM(FollowAxes, World, Heading, Target);
DESCRIBE(CameraFollow, FIELD(Offset), FIELD(Axes), FIELD(Lag));

namespace {

float DistanceThatFits(float radius, float fieldOfView) {
    const float aspect = static_cast<float>(Screen::Width()) / static_cast<float>(Screen::Height());
    // On an upright screen the width is the narrower side, so the slope shrinks with the aspect.
    // The sine makes the view's edge touch the ball: radius 1 at 60 degrees on a wide screen needs
    // a distance of 2.
    const float slope = std::tan(fieldOfView / 2 * Math::Deg2Rad) * std::min(aspect, 1.0f);
    return radius / std::sin(std::atan(slope));
}

}  // namespace

Vector3 CameraFollow::PlaceCamera(const VirtualCamera& camera, float seconds) {
    const Vector3 position = GetTransform()->Position();
    if (!camera.Follow || !IsEnabled()) return position;

    const Transform& target = *camera.Follow;
    Vector3 offset = Offset;
    if (Axes == FollowAxes::Heading) offset = LookRotation(ProjectOnPlane(target.Forward(), Vectors::Up)) * offset;
    if (Axes == FollowAxes::Target) offset = target.TransformDirection(offset);
    if (const auto group = target.Find<TargetGroup>()) {
        // The offset's own length is the least distance, so a small group does not pull the camera
        // closer.
        offset = Normalized(offset) * std::max(Length(offset), DistanceThatFits(group->Radius(), camera.FieldOfView));
    }
    return Lerp(position, target.Position() + offset, DampedShare(Lag, seconds));
}

}  // namespace engine
