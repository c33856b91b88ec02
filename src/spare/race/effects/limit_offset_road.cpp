/*
 * Keeps an object within the bounds of the track and on the surface of the road. A move sets off a
 * search for the nearest point on the path, a clamp to the range allowed there, and a ray down to
 * the road. The distance along the path is carried from call to call, so WhenStarted has to run
 * before UpdatePos.
 */
#include "spare/race/effects/limit_offset_road.h"

#include "engine/core/describe.h"
#include "engine/physics/physics.h"
#include "race/effects/vehicle_boundary.h"
#include "race/track/race_boundary.h"
#include "race/track/race_path_extension.h"
#include "race/track/race_track.h"

namespace race {

DESCRIBE(LimitOffsetRoad, FIELD(Mask));

void LimitOffsetRoad::UpdatePos() {
    constexpr float LeastMove = 0.001f;
    if (Distance(GetTransform()->Position(), _previusPosition) <= LeastMove) return;

    LimitRoad();
    FollowTheRoad();
    // Stored after the corrections, so they don't count as a move next time.
    _previusPosition = GetTransform()->Position();
}

void LimitOffsetRoad::LimitRoad() {
    const auto& path = *RaceTrack::Instance()->Path();
    const Vector3 position = GetTransform()->Position();
    // Searches only from 0.1 behind to 0.5 ahead of the last distance, which keeps it from jumping
    // to another stretch that passes close by.
    const auto place = RacePathExtension::CalculateClosestPointOnPathData(path, position, _distanceOnPath - 0.1f,
                                                                          _distanceOnPath + 0.5f);
    const auto frame = path.GetRawDirectionPoint(place);
    _distanceOnPath = path.GetDistance(place);
    Offset = Dot(position - frame.Position, frame.Right());
    Height = Dot(position - frame.Position, frame.Normal);

    const Vector2 range = RaceBoundary::Instance()->GetRange(place);
    // Only the position is clamped. With a range of -4 to 4, an Offset of 5.5 stays 5.5 while the
    // object is put at 4. Its height above the path is dropped here.
    GetTransform()->SetPosition(frame.Position + frame.Right() * Math::Clamp(Offset, range.x, range.y));
}

void LimitOffsetRoad::FollowTheRoad() {
    constexpr float StartAbove = 5;
    constexpr float Reach = 35;
    const Ray down(GetTransform()->Position() + Vectors::Up * StartAbove, Vectors::Down);
    // The ray starts 5 above and so reaches 30 below the object. Without a hit the object stays at
    // the height of the path.
    if (const auto hit = Physics::Raycast(down, Reach, {Mask})) GetTransform()->SetPosition(hit->Point);
}

void LimitOffsetRoad::WhenStarted() {
    _previusPosition = GetTransform()->Position();
    // Searches the whole path once, to give the narrow search its starting point.
    _distanceOnPath = RaceTrack::Instance()->Path()->GetClosestDistanceAlongPath(_previusPosition);
}

}  // namespace race
