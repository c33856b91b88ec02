#pragma once

#include <limits>
#include <span>

#include "race/track/race_coordinate.h"
#include "race/track/race_path.h"

namespace race {

/// The running best of a search for the closest point.
struct ClosestPointData {
    float minSqrDst = std::numeric_limits<float>::max();
    Vector3 closestPoint;
    int closestSegmentIndexA = 0;
    int closestSegmentIndexB = 0;
};

/// Searches in a window of the path, and distances and ranges that know that a lap wraps.
namespace RacePathExtension {

/// Whether it exists and has at least two samples.
bool IsValid(const Shared<RacePath>& path);

RacePath::TimeOnPathData CalculatePercentOnPathData(const RacePath& path, float distance);

// The closest place within a window, which may run past the end of a closed path. It costs only the window's segments.
RacePath::TimeOnPathData CalculateClosestPointOnPathData(const RacePath& path, Vector3 worldPoint, float beginDistance,
                                                         float endDistance);
/// From segment `begin` up to, but not including, `end`.
RacePath::TimeOnPathData CalculateClosestPointOnPathData(const RacePath& path, Vector3 worldPoint, int begin, int end);
float GetClosestDistanceAlongPath(const RacePath& path, Vector3 worldPoint, float beginDistance, float endDistance);

// The two steps of that search.
void CheckSegment(int segment, Vector3 worldPoint, const RacePath& path, ClosestPointData& best);
RacePath::TimeOnPathData TimeOnPathData(const RacePath& path, const ClosestPointData& best);

LanePoint CalculatePoint(const RacePath& path, Vector3 worldPosition);
/// Points more than half a lap apart are taken to straddle the start.
LaneBounds CalculateBounds(const RacePath& path, std::span<const LanePoint> points);
LaneBounds CalculateBounds(const RacePath& path, Vector3 center, float radius);

/// How far it is to drive; a whole lap when the two are equal.
float Distance(const RacePath& path, float from, float to);
/// Both ends are outside. A range whose start is beyond its end wraps past the start of the path.
bool CheckDistanceInRange(const RacePath& path, float distance, float start, float end);
bool CheckDistanceInRange(const RacePath& path, float distance, Vector2 range);
bool CheckDistanceInBound(const RacePath& path, float distance, const LaneBounds& bounds);

Vector3 GetRight(const RacePath& path, int id);
Quaternion GetRotation(const RacePath& path, int id);
/// `offset` is in the sample's own frame, and `id` wraps.
Vector3 GetPointWithOffset(const RacePath& path, int id, Vector3 offset);

}  // namespace RacePathExtension

}  // namespace race
