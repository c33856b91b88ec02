#pragma once

#include <span>
#include <vector>

#include "engine/scene/transform.h"
#include "race/layer.h"

namespace race {

/// A cubic Bezier curve.
struct BezierCurve {
    Vector3 At(float t) const;
    /// Not of unit length.
    Vector3 DirectionAt(float t) const;

    Vector3 P0, P1, P2, P3;
};

/// Samples a cardinal spline.
namespace SplineJobs {

struct SplineData {
    std::vector<Vector3> points, tangents, normals;
    std::vector<float> tValues;
};

/// An open spline runs from the second control point to the last but one. With too few points every sample is zero,
/// and a resolution below 2 gives none. Tension 0 is the Catmull-Rom curve.
SplineData CalculateSpline(std::span<const Vector3> controlPoints, float tension, bool closedLoop, int resolution);

}  // namespace SplineJobs

}  // namespace race
