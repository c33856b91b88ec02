/*
 * Works out the pose of a virtual camera and which enabled one is foremost. Advancing refreshes
 * target groups, lets the body place the object, aims it, and then lays roll, noise and impulses
 * over a separate pose. As these never reach the object's transform, the next frame's lag starts
 * from the unshaken place. The list of enabled cameras is kept in order of enabling or change of
 * priority, which settles ties.
 */
#include "engine/cameras/virtual_camera.h"

#include <vector>

#include "engine/cameras/camera_noise.h"
#include "engine/cameras/impulse_source.h"
#include "engine/cameras/target_group.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"

namespace engine {

DESCRIBE(VirtualCamera, FIELD(_priority), FIELD(FieldOfView), FIELD(Near), FIELD(Far), FIELD(Roll),
         FIELD(Follow).Optional(), FIELD(LookAt).Optional(), FIELD(LookAtOffset), FIELD(AimLag), FIELD(ImpulseGain),
         FIELD(BlendSeconds), FIELD(CutsAway), FIELD(BlendAround).Optional(), METHOD(SetPriority));

namespace {

struct EnabledVirtualCameras {
    std::vector<Weak<VirtualCamera>> LatestLast;
};

void ApplyJolt(CameraPose& pose, const CameraJolt& jolt, float gain) {
    // The shift comes before the turn, so that it follows the axes of the unshaken pose.
    pose.Position += pose.Rotation * (jolt.Shift * gain);
    pose.Rotation = pose.Rotation * Euler(jolt.Degrees * gain);
}

}  // namespace

CameraPose Lerp(const CameraPose& from, const CameraPose& to, float t) {
    return {Lerp(from.Position, to.Position, t), Slerp(from.Rotation, to.Rotation, t),
            Math::Lerp(from.FieldOfView, to.FieldOfView, t), Math::Lerp(from.Near, to.Near, t),
            Math::Lerp(from.Far, to.Far, t)};
}

float DampedShare(float lag, float seconds) {
    // Gives the same result at any frame rate: with a lag of 1, one step of a second or two of
    // half a second cover about 63%. Infinite seconds give 1, the whole way.
    return lag > 0 ? 1 - std::exp(-seconds / lag) : 1;
}

Weak<VirtualCamera> VirtualCamera::Foremost() {
    Weak<VirtualCamera> best;
    for (const auto& camera : Global<EnabledVirtualCameras>().LatestLast) {
        // Equal priorities replace the best so far, so the later in the list wins.
        if (!best || camera->_priority >= best->_priority) best = camera;
    }
    return best;
}

void VirtualCamera::SetPriority(int priority) {
    if (std::exchange(_priority, priority) == priority) return;

    auto& cameras = Global<EnabledVirtualCameras>().LatestLast;
    // Only a camera that was in the list goes back in; a disabled one must wait until it is
    // enabled.
    if (std::erase(cameras, this) > 0) cameras.emplace_back(this);
}

void VirtualCamera::WhenEnabled() {
    Global<EnabledVirtualCameras>().LatestLast.emplace_back(this);
}

void VirtualCamera::WhenDisabled() {
    std::erase(Global<EnabledVirtualCameras>().LatestLast, this);
}

CameraPose VirtualCamera::Advance(float seconds) {
    // `_lastFrame` starts at -2, so that even in frame 0 a new camera counts as having just come
    // on.
    const int framesAgo = Time::FrameCount() - std::exchange(_lastFrame, Time::FrameCount());
    if (framesAgo == 0) return _pose;

    // Before the body and the aim, which read the group's position and radius.
    for (const auto& target : {Follow, LookAt}) {
        if (const auto group = target ? target->Find<TargetGroup>() : nullptr) group->Refresh();
    }
    Transform& pose = *GetTransform();
    // After a gap the old place means nothing, so infinite time makes body and aim jump to their
    // goals. The noise below gets the real seconds, since it adds them up.
    const float catchUp = framesAgo == 1 ? seconds : Math::Infinity;
    if (const auto body = Find<ICameraBody>()) pose.SetPosition(body->PlaceCamera(*this, catchUp));
    // After the body, because the line of sight starts from the new position.
    if (LookAt) Aim(catchUp);

    _pose = {pose.Position(), pose.Rotation() * Euler(0, 0, Roll), FieldOfView, Near, Far};
    if (const auto noise = Find<CameraNoise>(); noise && noise->IsEnabled())
        ApplyJolt(_pose, noise->Advance(seconds), 1);
    ApplyJolt(_pose, ImpulseSource::JoltAt(_pose.Position), ImpulseGain);
    return _pose;
}

void VirtualCamera::Aim(float seconds) {
    Transform& pose = *GetTransform();
    const Vector3 sight = LookAt->Position() + LookAt->TransformDirection(LookAtOffset) - pose.Position();
    // A target at the camera's own position gives no direction, so the rotation stays as it is.
    if (Normalized(sight) == Vectors::Zero) return;

    pose.SetRotation(Slerp(pose.Rotation(), LookRotation(sight), DampedShare(AimLag, seconds)));
}

}  // namespace engine
