#pragma once

#include <vector>

#include "engine/math/vector.h"

namespace engine {

/// A smooth line through points, measured by the distance along it. The points need not be evenly spaced.
class Spline {
public:
    struct Sample {
        Vector3 Position;
        Vector3 Forward = Vectors::Forward;
        Vector3 Up = Vectors::Up;  ///< At a right angle to `Forward`; the line does not bank.
        float Distance = 0;
    };

    Spline() = default;
    /// A closed spline runs on from its last point to its first. A point that repeats its neighbour is dropped.
    explicit Spline(std::vector<Vector3> points, bool closed = false);

    const std::vector<Vector3>& Points() const { return _points; }
    bool IsClosed() const { return _closed; }
    /// Whether there is no line, for want of two points.
    bool IsEmpty() const { return _points.size() < 2; }
    float Length() const { return _distances.empty() ? 0 : _distances.back(); }
    /// How far along the line one of `Points` lies.
    float DistanceOfPoint(int index) const;

    /// The distance wraps on a closed spline and is clamped on an open one.
    Sample AtDistance(float distance) const;
    /// By the fraction of the whole length.
    Sample AtFraction(float fraction) const { return AtDistance(fraction * Length()); }
    /// The place on the line that is nearest to a position. It looks at the whole line.
    Sample Project(Vector3 position) const;

    bool operator==(const Spline& other) const { return _points == other._points && _closed == other._closed; }

private:
    Vector3 DirectionAtPoint(int index) const;
    /// `step` is an index of `_positions`, and may lie between two.
    Sample AtStep(float step) const;

    std::vector<Vector3> _points;
    bool _closed = false;
    std::vector<Vector3> _directions;  ///< At each point.
    // The curve is cut into a fixed number of steps from each point to the next.
    std::vector<Vector3> _positions;  ///< Where each step ends.
    std::vector<float> _distances;    ///< How far along the curve that is.
};

/// A list of points, or `{points: [...], closed: true}`.
void ReadContent(const Node& node, Spline& value);

}  // namespace engine
