#pragma once

#include "engine/cameras/camera_dolly.h"
#include "race/layer.h"

namespace race {

/// A camera track that travels with a car, and the camera that rides it.
struct DollyTrackInfo {
    DESCRIBED(DollyTrackInfo);

    /// Puts the track under the target, `raise` higher than usual. The camera follows the target and looks at it.
    void SetTarget(Weak<Transform> target, float raise = 0) const;
    /// The same, but the camera keeps the look-at target that it has.
    void Carry(Weak<Transform> target, float raise) const;

    Weak<CameraPath> DollyTrack;
    Weak<VirtualCamera> VC;
    Vector3 TrackOffset;  ///< In the car's space.
};

/// Makes the object a child of `parent`, at that place and unturned.
void MountOn(Transform& object, Weak<Transform> parent, Vector3 localPosition);

inline void FollowAndLookAt(VirtualCamera& camera, Weak<Transform> target) {
    camera.Follow = camera.LookAt = target;
}

}  // namespace race
