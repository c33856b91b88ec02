#include "race/camera/cutscene/dolly_track_info.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE(DollyTrackInfo, FIELD(DollyTrack), FIELD(VC), FIELD(TrackOffset));

void DollyTrackInfo::SetTarget(Weak<Transform> target, float raise) const {
    Carry(target, raise);
    VC->LookAt = target;
}

void DollyTrackInfo::Carry(Weak<Transform> target, float raise) const {
    MountOn(*DollyTrack->GetTransform(), target, TrackOffset + Vectors::Up * raise);
    VC->Follow = target;
}

void MountOn(Transform& object, Weak<Transform> parent, Vector3 localPosition) {
    object.SetParent(parent, Keep::LocalPose);
    object.SetLocalPosition(localPosition);
    object.SetLocalRotation(NoRotation);
}

}  // namespace race
