/*
 * Answers questions about stretches of a RacePath: the closest place within a window, the bounds
 * of a group of points, and whether a distance falls in a range. A search turns its window of
 * distances into segment indexes, passes each segment to CheckSegment, which keeps the best hit so
 * far in ClosestPointData, and lets TimeOnPathData turn that into a place. The sums on distances
 * treat a lap as a ring, so a range whose start is larger than its end runs over the start line.
 * The functions keep no state and leave the path unchanged.
 */
#include "race/track/race_path_extension.h"

#include <algorithm>
#include <cmath>

namespace race::RacePathExtension {
namespace {

/// The centre and the extent of distances that lie on both sides of the start.
Vector2 SpanAcrossStart(std::span<const LanePoint> points, float length) {
    // The group is split at half a lap: larger distances lie before the start line, the others
    // after it. On a lap of 100, points at 90 and 20 give first = 90 and last = 20.
    const float half = length / 2;
    float first = length;
    float last = 0;
    for (const LanePoint& point : points) {
        if (point.Distance > half) {
            first = std::min(first, point.Distance);
        } else {
            last = std::max(last, point.Distance);
        }
    }
    // Adding a lap to `last` puts both ends on one unbroken line. With 90 and 20 on a lap of 100
    // the middle is 210 / 2 = 105, which wraps to 5. The extent is measured to the end on the
    // middle's own side of the line, here 20 - 5 = 15, as the other end would be out by a lap.
    const float middle = std::fmod((last + first + length) / 2, length);
    return {middle, middle > half ? middle - first : last - middle};
}

Vector2 SpanBetween(float min, float max) {
    return {(min + max) / 2, (max - min) / 2};
}

}  // namespace

bool IsValid(const Shared<RacePath>& path) {
    // A single sample makes no segment with a length, so there would be nothing to search.
    return path && path->NumPoints() > 1;
}

RacePath::TimeOnPathData CalculatePercentOnPathData(const RacePath& path, float distance) {
    // The path takes fractions, so its length must not be zero.
    return path.CalculatePercentOnPathData(distance / path.Length());
}

RacePath::TimeOnPathData CalculateClosestPointOnPathData(const RacePath& path, Vector3 worldPoint, float beginDistance,
                                                         float endDistance) {
    // Whole segments are searched, so the window is widened to the samples around it. With samples
    // 2 apart, a window from 3 to 7 becomes begin = 1 and end = 4, which are the segments from 2
    // to 8.
    return CalculateClosestPointOnPathData(path, worldPoint,
                                           CalculatePercentOnPathData(path, beginDistance).previousIndex,
                                           CalculatePercentOnPathData(path, endDistance).nextIndex);
}

RacePath::TimeOnPathData CalculateClosestPointOnPathData(const RacePath& path, Vector3 worldPoint, int begin, int end) {
    ClosestPointData best;
    // The window crosses the start, so it is searched in two parts: from the start up to `end`,
    // then from `begin` through the last segment. With 10 samples, begin = 8 and end = 2 check
    // segments 0, 1, 8 and 9.
    if (end < begin) {
        for (int segment = 0; segment < end; ++segment) CheckSegment(segment, worldPoint, path, best);
        end = path.NumPoints();
    }
    for (int segment = begin; segment < end; ++segment) CheckSegment(segment, worldPoint, path, best);
    return TimeOnPathData(path, best);
}

float GetClosestDistanceAlongPath(const RacePath& path, Vector3 worldPoint, float beginDistance, float endDistance) {
    return path.GetDistance(CalculateClosestPointOnPathData(path, worldPoint, beginDistance, endDistance));
}

void CheckSegment(int segment, Vector3 worldPoint, const RacePath& path, ClosestPointData& best) {
    // The remainder joins the last sample to the first, which is the closing segment of a closed
    // path.
    const int from = segment % path.NumPoints();
    const int to = (segment + 1) % path.NumPoints();
    const Vector3 start = path.GetPoint(from);
    const Vector3 along = path.GetPoint(to) - start;
    const float sqrLength = SqrLength(along);
    // Two samples on the same spot have no direction, and the projection below would divide by
    // zero.
    if (sqrLength == 0) return;

    // The projection is clamped so that the closest point stays on the segment and not on the
    // endless line through it.
    const Vector3 closest = start + along * Math::Clamp01(Dot(worldPoint - start, along) / sqrLength);
    const float sqrDistance = SqrLength(worldPoint - closest);
    // Squared distances order the same way and save a root. On a tie the segment checked first is
    // kept.
    if (sqrDistance < best.minSqrDst) best = {sqrDistance, closest, from, to};
}

RacePath::TimeOnPathData TimeOnPathData(const RacePath& path, const ClosestPointData& best) {
    const Vector3 start = path.GetPoint(best.closestSegmentIndexA);
    const float length = engine::Distance(start, path.GetPoint(best.closestSegmentIndexB));
    // The fraction is the share of the segment that lies before the closest point: 1 along a
    // segment of 4 gives 0.25. The zero case also covers a search that found nothing, where both
    // indexes are still 0.
    const float fraction = length > 0 ? engine::Distance(best.closestPoint, start) / length : 0;
    return {best.closestSegmentIndexA, best.closestSegmentIndexB, fraction};
}

LanePoint CalculatePoint(const RacePath& path, Vector3 worldPosition) {
    const RaceCoordinate coordinate(worldPosition, path);
    return {coordinate.Distance, coordinate.Offset};
}

LaneBounds CalculateBounds(const RacePath& path, std::span<const LanePoint> points) {
    if (points.empty()) return {};

    const auto [first, last] = std::ranges::minmax(points, {}, &LanePoint::Distance);
    const auto [left, right] = std::ranges::minmax(points, {}, &LanePoint::Offset);
    // Without this test, points at 95 and 5 on a lap of 100 would get a centre of 50, on the far
    // side of the track.
    const bool straddlesStart = last.Distance - first.Distance > path.Length() / 2;
    const Vector2 along =
        straddlesStart ? SpanAcrossStart(points, path.Length()) : SpanBetween(first.Distance, last.Distance);
    const Vector2 across = SpanBetween(left.Offset, right.Offset);
    return {.Position = {along.x, across.x}, .Extents = {along.y, across.y}};
}

LaneBounds CalculateBounds(const RacePath& path, Vector3 center, float radius) {
    const LanePoint point = CalculatePoint(path, center);
    return {.Position = {point.Distance, point.Offset}, .Extents = {radius, radius}};
}

float Distance(const RacePath& path, float from, float to) {
    // On a lap of 100, driving from 90 to 20 takes 100 + 20 - 90 = 30.
    return from < to ? to - from : path.Length() + to - from;
}

bool CheckDistanceInRange(const RacePath& path, float distance, float start, float end) {
    distance = std::fmod(distance, path.Length());
    start = std::fmod(start, path.Length());
    end = std::fmod(end, path.Length());
    // Once all three are reduced to one lap, a range from 90 to 110 on a lap of 100 has start 90
    // and end 10. Being beyond the start or before the end is then enough, so 95 and 5 are both
    // inside.
    return start > end ? distance > start || distance < end : start < distance && distance < end;
}

bool CheckDistanceInRange(const RacePath& path, float distance, Vector2 range) {
    return CheckDistanceInRange(path, distance, range.x, range.y);
}

bool CheckDistanceInBound(const RacePath& path, float distance, const LaneBounds& bounds) {
    return CheckDistanceInRange(path, distance, bounds.MinDistance(), bounds.MaxDistance());
}

Vector3 GetRight(const RacePath& path, int id) {
    return path.GetDirectionalPointAtIndex(id).Right();
}

Quaternion GetRotation(const RacePath& path, int id) {
    return path.GetDirectionalPointAtIndex(id).Rotation();
}

Vector3 GetPointWithOffset(const RacePath& path, int id, Vector3 offset) {
    // `id` must not be negative, as the remainder would stay negative and the sample lookup would
    // throw.
    id %= path.NumPoints();
    return path.GetPoint(id) + GetRotation(path, id) * offset;
}

}  // namespace race::RacePathExtension
