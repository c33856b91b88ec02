/*
 * Aligns the group of park points with the closest point of the race path, then flattens and
 * switches off each one.
 */
#include "race/track/park_points.h"

#include "engine/core/describe.h"
#include "engine/scene/transform.h"
#include "race/track/race_track.h"

namespace race {

DESCRIBE_ENUM(ParkPointType, LeftDriff, RightDriff, NoDriff);
DESCRIBE(ParkPoint, FIELD(ParkType));
DESCRIBE(ParkPoints, FIELD(ParkPointList), FIELD(_raceTrack).Optional());

void ParkPoints::WhenStarted() {
    if (!_raceTrack) _raceTrack = RaceTrack::FindInScene();
    const DirectionalPoint onPath = _raceTrack->Path()->GetClosestDirectionalPointOnPath(GetTransform()->Position());
    GetTransform()->SetPositionAndRotation(onPath.Position, onPath.Rotation());

    for (const auto& point : ParkPointList) {
        const auto transform = point->GetTransform();
        // Keeps x and z but drops the local height: (2, 0.7, 5) becomes (2, 0, 5).
        transform->SetLocalPosition(transform->LocalPosition() * Vector3(1, 0, 1));
        // An inactive object marks the point as free.
        point->GetObject()->SetActive(false);
    }
}

}  // namespace race
