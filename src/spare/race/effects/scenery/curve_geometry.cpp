/*
 * Samples a smooth curve through control points, with a tangent and a normal at each sample.
 * CalculateSpline spreads t evenly over 0 to 1 and has CardinalPoint find each place, which turns
 * the four control points around t into one cubic Bezier piece. Directions come from the finished
 * samples in a second pass, since a sample needs its later neighbour too.
 */
#include "spare/race/effects/scenery/curve_geometry.h"

#include <algorithm>
#include <cmath>

#include "common/math/math_extend.h"
#include "data/device/config_helper.h"
#include "engine/math/random.h"
#include "engine/math/rotation.h"

namespace race {

namespace {

Vector3 CardinalPoint(std::span<const Vector3> points, float tension, bool closedLoop, float t) {
    const int count = static_cast<int>(points.size());
    if (count < (closedLoop ? 1 : 4)) return Vectors::Zero;

    // An open curve has count - 3 pieces, a closed one a piece for each point. With six open
    // points, t = 1 gives along = 3, which is held to segment 2, so the piece ends at its local t
    // of 1, on points[4].
    const float along = t * static_cast<float>(closedLoop ? count : count - 3);
    const int segment = closedLoop ? Math::FloorToInt(along) : std::min(Math::FloorToInt(along), count - 4);
    // Adding count - 1 steps back by one without a negative index, so a closed loop starts at
    // points[0] with the last point before it.
    const auto at = [&](int index) { return points[(segment + index + (closedLoop ? count - 1 : 0)) % count]; };
    // Tension 1 makes the handles zero, and each piece a straight line.
    const float handle = (1 - tension) / 6;
    return BezierCurve{at(1), at(1) + (at(2) - at(0)) * handle, at(2) - (at(3) - at(1)) * handle, at(2)}.At(
        along - static_cast<float>(segment));
}

}  // namespace

Vector3 BezierCurve::At(float t) const {
    return MathExtend::CalculateCubicBezierPoint(P0, P1, P2, P3, t);
}

Vector3 BezierCurve::DirectionAt(float t) const {
    const float u = 1 - t;
    return 3 * u * u * (P1 - P0) + 6 * u * t * (P2 - P1) + 3 * t * t * (P3 - P2);
}

SplineJobs::SplineData SplineJobs::CalculateSpline(std::span<const Vector3> controlPoints, float tension,
                                                   bool closedLoop, int resolution) {
    constexpr float Upright = 0.999f;
    SplineData data;
    const int last = resolution - 1;
    if (last < 1) return data;

    for (int sample = 0; sample <= last; ++sample) {
        const float t = data.tValues.emplace_back(static_cast<float>(sample) / static_cast<float>(last));
        data.points.push_back(CardinalPoint(controlPoints, tension, closedLoop, t));
    }
    for (int sample = 0; sample <= last; ++sample) {
        const Vector3 tangent =
            Normalized(data.points[std::min(sample + 1, last)] - data.points[std::max(sample - 1, 0)]);
        // A tangent within about 2.6 degrees of vertical has almost no cross product with up, so
        // another axis stands in.
        const Vector3 up = std::abs(tangent.y) > Upright ? Vectors::Right : Vectors::Up;
        data.tangents.push_back(tangent);
        // The double cross product leaves the part of up that is square to the tangent.
        data.normals.push_back(Normalized(Cross(Cross(tangent, up), tangent)));
    }
    return data;
}

}  // namespace race
