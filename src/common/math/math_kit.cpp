/*
 * Stateless noise, interpolation and geometry. The point and line functions share `FractionAlong`,
 * and differ in whether they clamp its result.
 */
#include "common/math/math_kit.h"

#include "engine/core/log.h"

namespace common::MathKit {
namespace {

constexpr Vector2 NoiseVectorParameter{12.9898f, 78.233f};
constexpr float NoiseFloatParameter = 43758.5453f;
constexpr float ParallelBelow = 0.001f;

float FractionAlong(Vector3 point, Vector3 a, Vector3 b) {
    const float squaredLength = SqrLength(b - a);
    // For `a` at the origin, `b` at (4, 0, 0) and the point (1, 2, 0) this is 4 / 16 = 0.25.
    // Without the check, equal ends would divide by zero.
    return squaredLength == 0 ? 0 : Dot(point - a, b - a) / squaredLength;
}

bool IsInBoxOf(Vector2 point, Vector2 a, Vector2 b) {
    return IsInRange(point.x, std::min(a.x, b.x), std::max(a.x, b.x)) &&
           IsInRange(point.y, std::min(a.y, b.y), std::max(a.y, b.y));
}

}  // namespace

float RandomValue(Vector2 seed) {
    const auto sine = static_cast<float>(std::sin(static_cast<double>(Dot(seed, NoiseVectorParameter))));
    // `fmod` keeps the sign, so -3.25 becomes -0.25.
    return std::fmod(sine * NoiseFloatParameter, 1.0f);
}

float Noise01(float seed, float variant) {
    const float before = std::floor(seed);
    // Blends the values of the whole numbers on either side: seed 2.25 takes three quarters of the
    // value at 2 and one quarter of that at 3.
    const float value = Math::Lerp(RandomValue(before, variant), RandomValue(std::ceil(seed), variant), seed - before);
    return SmoothStep(value, -1, 1);
}

float BinaryLerpSearch(std::span<const float> values, float key) {
    if (values.empty()) {
        Log::Error("");
        return -1;
    }
    if (values.size() == 1) return 0;

    // Leaving out the first and last values ensures that `upper` has a neighbour below it and is
    // never the end. For {1, 3, 7} and key 5 it is 7, which gives (5 - 3) / (7 - 3) = 0.5.
    const auto upper = std::upper_bound(values.begin() + 1, values.end() - 1, key);
    return Math::InverseLerp(*(upper - 1), *upper, key);
}

float ProjectPercent(Vector3 point, Vector3 root, Vector3 end) {
    return Approximately(root, end) ? 0 : FractionAlong(point, root, end);
}

Vector3 ClosestPointOnLineSegment(Vector3 point, Vector3 a, Vector3 b) {
    return Lerp(a, b, FractionAlong(point, a, b));
}

Vector3 ClosestPointOnLine(Vector3 point, Vector3 a, Vector3 b) {
    return LerpUnclamped(a, b, FractionAlong(point, a, b));
}

// At `t` 1 this equals (b + 4c + d) / 6, which is where the segment of b, c, d and the next point
// starts.
Vector3 BSplineEvaluate(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t) {
    return (a + 4.0f * b + c) / 6.0f + t * (c - a) / 2.0f + t * t * (a - 2.0f * b + c) / 2.0f +
           t * t * t * (-a + 3.0f * b - 3.0f * c + d) / 6.0f;
}

Vector3 FindIntersection(Vector3 centre, float radius, Vector3 a, Vector3 b) {
    const float square = SqrLength(b - a);
    const float linear = 2 * Dot(a - centre, b - a);
    const float discriminant = linear * linear - 4 * square * (SqrLength(a - centre) - radius * radius);
    if (discriminant < 0) return Vectors::Zero;
    // The larger root is the exit. For a unit sphere at the origin, `a` (-2, 0, 0) and `b` at the
    // origin, it is (4 + 8) / 8 = 1.5, so the point is (1, 0, 0). `a` and `b` must differ.
    return LerpUnclamped(a, b, (std::sqrt(discriminant) - linear) / (2 * square));
}

Intersection Intersect(Vector2 line1V1, Vector2 line1V2, Vector2 line2V1, Vector2 line2V2) {
    // Each line is the points whose dot product with its normal is its offset.
    const Vector2 first{line1V2.y - line1V1.y, line1V1.x - line1V2.x};
    const Vector2 second{line2V2.y - line2V1.y, line2V1.x - line2V2.x};
    // Grows with the lengths of both segments as well as the angle between them, so the limit for
    // parallel lines depends on all three.
    const float determinant = first.x * second.y - first.y * second.x;
    if (std::abs(determinant) < ParallelBelow) return {};

    const float firstOffset = Dot(first, line1V1);
    const float secondOffset = Dot(second, line2V1);
    const Vector2 point{(second.y * firstOffset - first.y * secondOffset) / determinant,
                        (first.x * secondOffset - second.x * firstOffset) / determinant};
    // The point already lies on both lines, so a box test is enough to place it within the
    // segments.
    return {IsInBoxOf(point, line1V1, line1V2) && IsInBoxOf(point, line2V1, line2V2), point};
}

}  // namespace common::MathKit
