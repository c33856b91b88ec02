/*
 * Answers questions about a sampled path: the point at a distance or percentage, and the place
 * closest to a world position. Queries first find a TimeOnPathData, two neighbouring samples and
 * the fraction between them, and then interpolate points, directions or distances with it. The
 * running distances tie the samples to path length, so they must be rebuilt whenever the points
 * change.
 */
#include "race/track/race_path.h"

#include <algorithm>
#include <cmath>

#include <fmt/core.h>

#include "engine/core/describe.h"
#include "race/track/race_path_extension.h"

namespace race {
namespace {

Vector3 BetweenSamples(const std::vector<Vector3>& samples, TimeOnPathData place) {
    return Lerp(samples.at(place.previousIndex), samples.at(place.nextIndex), place.percentBetweenIndices);
}

}  // namespace

DESCRIBE(RacePath, FIELD(_points), FIELD(_isClosedPath), FIELD(_tangents), FIELD(_normals), FIELD(_distances));

std::string RacePath::TimeOnPathData::ToString() const {
    return fmt::format("[{}, {}] - {:.3f}", previousIndex, nextIndex, percentBetweenIndices);
}

// Normals and tangents are read by the same indices as points, so each list needs an entry for
// every point.
RacePath::RacePath(std::vector<Vector3> points, std::vector<Vector3> normals, std::vector<Vector3> tangents,
                   bool isClosed)
    : _points(std::move(points)),
      _isClosedPath(isClosed),
      _tangents(std::move(tangents)),
      _normals(std::move(normals)) {
    CalculateRelativeData();
}

Vector3 RacePath::GetPoint(TimeOnPathData place) const {
    return BetweenSamples(_points, place);
}

DirectionalPoint RacePath::GetDirectionalPoint(TimeOnPathData place) const {
    return {GetPoint(place), BetweenSamples(_tangents, place), BetweenSamples(_normals, place)};
}

DirectionalPoint RacePath::GetRawDirectionPoint(TimeOnPathData place) const {
    // Takes the direction from the two samples instead of the stored tangents. The second cross
    // product rebuilds the normal at right angles to it.
    const Vector3 tangent = Normalized(GetPoint(place.nextIndex) - GetPoint(place.previousIndex));
    const Vector3 right = Normalized(Cross(Normalized(BetweenSamples(_normals, place)), tangent));
    return {GetPoint(place), tangent, Normalized(Cross(tangent, right))};
}

float RacePath::GetDistance(TimeOnPathData place) const {
    // A next index of 0 means the end of the loop, not its start. On a square with sides of 10,
    // halfway from sample 3 to 0 is Lerp(30, 40, 0.5) = 35.
    const int next = place.nextIndex == 0 ? NumPoints() : place.nextIndex;
    return Math::Lerp(GetDistance(place.previousIndex), GetDistance(next), place.percentBetweenIndices);
}

TimeOnPathData RacePath::CalculatePercentOnPathData(float percent) const {
    // Lifts negatives into range before fmod, which keeps the sign: -1.25 gains 2 and becomes
    // 0.75.
    if (_isClosedPath && percent < 0) percent += std::ceil(-percent);
    const float t = _isClosedPath ? std::fmod(percent, 1.0f) : Math::Clamp01(percent);
    const auto fractionAt = [this, total = Length()](int id) { return GetDistance(id) / total; };

    int low = 0;
    int high = SegmentCount();
    // Starts the binary search at the sample that would fit if all were evenly spaced. On that
    // square, 0.6 probes 2, then 3, and ends between them with a fraction of 0.4.
    int probe = Math::RoundToInt(t * high);
    do {
        (t <= fractionAt(probe) ? high : low) = probe;
        probe = (low + high) / 2;
    } while (high - low > 1);

    // The fraction uses the unwrapped index, so the last sample counts as 1 and not 0; only the
    // returned index wraps.
    return {low, high % NumPoints(), Math::InverseLerp(fractionAt(low), fractionAt(high), t)};
}

DirectionalPoint RacePath::GetDirectionalPointAtPercent(float t) const {
    return GetDirectionalPoint(CalculatePercentOnPathData(t));
}

DirectionalPoint RacePath::GetDirectionalPointAtDistance(float distance) const {
    return GetDirectionalPointAtPercent(distance / Length());
}

TimeOnPathData RacePath::CalculateClosestPointOnPathData(Vector3 worldPoint) const {
    constexpr float roundingError = 0.01f;
    ClosestPointData best;
    for (int segment = 0; segment < SegmentCount();) {
        RacePathExtension::CheckSegment(segment, worldPoint, *this, best);

        // However the path turns, it takes that much of it to come closer than the best.
        const float detour = Distance(worldPoint, GetPoint(segment)) - std::sqrt(best.minSqrDst) - roundingError;
        const float nextChance = GetDistance(segment) + detour;
        // Skips segments that end too early to matter. If this one starts at 50, 30 away from the
        // point, and the best is 10, nothing ending before 69.99 can be closer. The rounding
        // margin shortens the skip, and the increment always advances by at least one segment.
        while (++segment < SegmentCount() && GetDistance(segment + 1) < nextChance) {
        }
    }
    return RacePathExtension::TimeOnPathData(*this, best);
}

Vector3 RacePath::GetClosestPointOnPath(Vector3 worldPoint) const {
    return GetPoint(CalculateClosestPointOnPathData(worldPoint));
}

DirectionalPoint RacePath::GetClosestDirectionalPointOnPath(Vector3 worldPoint) const {
    return GetDirectionalPoint(CalculateClosestPointOnPathData(worldPoint));
}

float RacePath::GetClosestDistanceAlongPath(Vector3 worldPoint) const {
    return GetDistance(CalculateClosestPointOnPathData(worldPoint));
}

float RacePath::GetClosestPercentOnPath(Vector3 worldPoint) const {
    return GetClosestDistanceAlongPath(worldPoint) / Length();
}

void RacePath::CalculateRelativeData() {
    _distances.assign(1, 0.0f);
    for (int id = 0; id < NumPoints(); ++id) {
        // The list gets one entry more than there are points, the last including the way back to
        // the first: the square gives 0, 10, 20, 30, 40.
        _distances.push_back(_distances.back() + Distance(_points[id], _points[(id + 1) % NumPoints()]));
    }
}

void RacePath::Revert() {
    std::ranges::reverse(_points);
    std::ranges::reverse(_normals);
    std::ranges::reverse(_tangents);
    // Travel now runs the other way, so tangents flip while normals keep pointing up from the
    // road.
    for (Vector3& tangent : _tangents) tangent = -tangent;
    // Distances count from the new first sample, so reversing them would not do: gaps of 10 and 15
    // now give 0, 15, 25.
    CalculateRelativeData();
}

}  // namespace race
