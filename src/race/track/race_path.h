#pragma once

#include <string>
#include <vector>

#include "common/geometry/directional_point.h"
#include "engine/core/described.h"
#include "race/layer.h"

namespace race {

/// The sampled centre line of a track, in driving order. Segment i joins sample i to the next; a closed path has one
/// more, back to the first. Distances and fractions wrap on a closed path and are clamped on an open one. No query
/// allocates. race_path_extension.h has the windowed search and the sums that wrap.
class RacePath {
public:
    DESCRIBED(RacePath);

    /// A place on the path: between two neighbouring samples.
    struct TimeOnPathData {
        int previousIndex = 0;
        int nextIndex = 0;
        float percentBetweenIndices = 0;  ///< Readers clamp it to 0..1.

        std::string ToString() const;
        bool operator==(const TimeOnPathData&) const = default;
    };

    RacePath() = default;
    RacePath(std::vector<Vector3> points, std::vector<Vector3> normals, std::vector<Vector3> tangents, bool isClosed);

    int NumPoints() const { return static_cast<int>(_points.size()); }
    const std::vector<Vector3>& Points() const { return _points; }
    bool IsClosedPath() const { return _isClosedPath; }
    float Length() const { return _distances.at(SegmentCount()); }

    // By sample. An index does not wrap.
    Vector3 GetPoint(int id) const { return _points.at(id); }
    Vector3 GetTangent(int id) const { return _tangents.at(id); }
    Vector3 GetNormal(int id) const { return _normals.at(id); }
    float GetDistance(int id) const { return _distances.at(id); }
    DirectionalPoint GetDirectionalPointAtIndex(int id) const { return {GetPoint(id), GetTangent(id), GetNormal(id)}; }

    // By place. Interpolated vectors are not brought back to unit length.
    Vector3 GetPoint(TimeOnPathData place) const;
    DirectionalPoint GetDirectionalPoint(TimeOnPathData place) const;
    DirectionalPoint GetDirectionalPointAtTime(TimeOnPathData place) const { return GetDirectionalPoint(place); }
    /// An orthonormal frame whose tangent is the segment's own direction.
    DirectionalPoint GetRawDirectionPoint(TimeOnPathData place) const;
    float GetDistance(TimeOnPathData place) const;

    // By fraction of the whole length.
    TimeOnPathData CalculatePercentOnPathData(float percent) const;
    Vector3 GetPointAtTime(float t) const { return GetPoint(CalculatePercentOnPathData(t)); }
    Vector3 GetDirection(float t) const { return GetDirectionalPointAtPercent(t).Tangent; }
    Vector3 GetNormalAtPercent(float t) const { return GetDirectionalPointAtPercent(t).Normal; }
    Quaternion GetRotationAtPercent(float t) const { return GetDirectionalPointAtPercent(t).Rotation(); }
    DirectionalPoint GetDirectionalPointAtPercent(float t) const;

    // By distance.
    Vector3 GetPointAtDistance(float distance) const { return GetPointAtTime(distance / Length()); }
    Vector3 GetDirectionAtDistance(float distance) const { return GetDirection(distance / Length()); }
    Vector3 GetNormalAtDistance(float distance) const { return GetNormalAtPercent(distance / Length()); }
    Quaternion GetRotationAtDistance(float distance) const { return GetRotationAtPercent(distance / Length()); }
    DirectionalPoint GetDirectionalPointAtDistance(float distance) const;

    // By world position. These look at every segment, so they are for placing things rather than for every tick.
    TimeOnPathData CalculateClosestPointOnPathData(Vector3 worldPoint) const;
    Vector3 GetClosestPointOnPath(Vector3 worldPoint) const;
    DirectionalPoint GetClosestDirectionalPointOnPath(Vector3 worldPoint) const;
    float GetClosestDistanceAlongPath(Vector3 worldPoint) const;
    float GetClosestPercentOnPath(Vector3 worldPoint) const;

    /// Measures the samples' distances again.
    void CalculateRelativeData();
    /// Reverses the driving direction.
    void Revert();

private:
    int SegmentCount() const { return _isClosedPath ? NumPoints() : NumPoints() - 1; }

    std::vector<Vector3> _points;
    bool _isClosedPath = false;
    std::vector<Vector3> _tangents;
    std::vector<Vector3> _normals;
    std::vector<float> _distances;  ///< To each sample, and last once round to the first.
};

using TimeOnPathData = RacePath::TimeOnPathData;

}  // namespace race
