/*
 * Adds up the distance travelled and places the object there each frame. Until a track exists it
 * does nothing and looks again on the next frame.
 */
#include "race/track/race_follower.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/scene/transform.h"
#include "race/track/race_track.h"

namespace race {

DESCRIBE(RaceFollower, FIELD(_track).Optional(), FIELD(_traveledDistance), FIELD(_speed));

void RaceFollower::EachFrame() {
    if (!_track) _track = RaceTrack::Instance();
    if (!_track) return;

    _traveledDistance += _speed * Time::Delta();
    // The sum may outgrow the path: a closed one wraps, an open one holds its end.
    const DirectionalPoint point = _track->Path()->GetDirectionalPointAtDistance(_traveledDistance);
    GetTransform()->SetPositionAndRotation(point.Position, point.Rotation());
}

}  // namespace race
