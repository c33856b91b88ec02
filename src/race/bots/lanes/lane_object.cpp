/*
 * Gives lane objects their shared measurements: the current track's path, the signed sideways
 * distance from a point of it, and the largest of the three scales.
 */
#include "race/bots/lanes/lane_object.h"

#include "engine/core/describe.h"
#include "engine/scene/transform.h"
#include "race/track/race_path_extension.h"
#include "race/track/race_track.h"

namespace race {

DESCRIBE(LaneObject, FIELD(Bounds), FIELD(IsStatic));

Shared<RacePath> LaneObject::TrackPath() {
    const auto track = RaceTrack::FindInScene();
    // A path that fails the check counts as no track, so callers need only test for null.
    return track && RacePathExtension::IsValid(track->Path()) ? track->Path() : nullptr;
}

float LaneObject::OffsetFrom(const DirectionalPoint& point) const {
    return Dot(point.Right(), GetTransform()->Position() - point.Position);
}

float LaneObject::LargestScale() const {
    const Vector3 scale = GetTransform()->Scale();
    return std::max({scale.x, scale.y, scale.z});
}

}  // namespace race
