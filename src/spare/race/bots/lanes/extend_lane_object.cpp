/*
 * Measures where an obstacle stands along and across the track, leaving the extents of its
 * rectangle alone. The object is listed with the bots' AICenter while it is enabled.
 */
#include "spare/race/bots/lanes/extend_lane_object.h"

#include "engine/core/describe.h"
#include "engine/scene/transform.h"
#include "race/bots/lanes/ai_center.h"
#include "race/track/race_path_extension.h"
#include "race/track/race_track.h"

namespace race {

DESCRIBE(ExtendLaneObject, FIELD(Offset), METHOD(Snap));

void ExtendLaneObject::UpdateBound() {
    const auto path = TrackPath();
    if (!path) return;

    const auto place = path->CalculateClosestPointOnPathData(GetTransform()->Position());
    // X is the distance along the path and Y the offset across it, so Offset shifts the rectangle
    // in those terms and not along world axes.
    Bounds.Position = Vector2(path->GetDistance(place), OffsetFrom(path->GetRawDirectionPoint(place))) + Offset;
}

void ExtendLaneObject::Snap() {
    // The track's path must exist by the time this is called.
    const auto point = TrackPath()->GetClosestDirectionalPointOnPath(GetTransform()->Position());
    GetTransform()->SetPositionAndRotation(point.Position + point.Right() * Bounds.Offset(), point.Rotation());
}

void ExtendLaneObject::WhenCreated() {
    UpdateBound();
    if (IsScenery()) SetEnabled(false);
    IsStatic = true;
}

void ExtendLaneObject::WhenEnabled() {
    AICenter::Current().ObstacleInfos.Add(this);
}

void ExtendLaneObject::EachFrame() {
    // WhenCreated measures once and sets IsStatic, so this does nothing until the flag is cleared.
    if (!IsStatic) UpdateBound();
}

void ExtendLaneObject::WhenDisabled() {
    AICenter::Current().ObstacleInfos.Remove(this);
}

}  // namespace race
