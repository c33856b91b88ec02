#pragma once

#include <algorithm>
#include <cmath>
#include <span>

#include "common/layer.h"
#include "engine/math/vector.h"

/// Remapping, smoothing, bits, noise and geometry. The searches of lists are in "collections/sequences.h".
namespace common::MathKit {

/// Not clamped. An empty input range gives the middle of the output range.
inline float Remap(float main, float minIn, float maxIn, float minOut, float maxOut) {
    if (maxIn - minIn == 0) return (minOut + maxOut) * 0.5f;
    return (main - minIn) * (maxOut - minOut) / (maxIn - minIn) + minOut;
}
inline float Remap(float main, Vector2 inRange, Vector2 outRange) {
    return Remap(main, inRange.x, inRange.y, outRange.x, outRange.y);
}
/// The output range may run either way.
inline float RemapClamp(float main, float minIn, float maxIn, float minOut, float maxOut) {
    return Math::Clamp(Remap(main, minIn, maxIn, minOut, maxOut), std::min(minOut, maxOut), std::max(minOut, maxOut));
}
inline float RemapClamp(float main, Vector2 inRange, Vector2 outRange) {
    return RemapClamp(main, inRange.x, inRange.y, outRange.x, outRange.y);
}

/// From 0 at `min` to 1 at `max`, easing in and out.
inline float SmoothStep(float main, float min, float max) {
    const float t = Math::InverseLerp(min, max, main);
    return t * t * (3 - 2 * t);
}
/// Moves `a` towards `b` alike at any frame rate.
inline float ExpDecay(float a, float b, float decay, float deltaTime) {
    return (a - b) * std::exp(-decay * deltaTime) + b;
}
inline void Sort(float& x, float& y) {
    if (x > y) std::swap(x, y);
}
inline bool IsInRange(float value, float minRange, float maxRange) {
    return minRange <= value && value <= maxRange;
}

// Bit numbers wrap at 32.
constexpr int BitMask(int bitId) {
    return static_cast<int>(1U << (bitId & 31));
}
constexpr bool CheckBitMask(int main, int bitMask) {
    return (main & bitMask) != 0;
}
constexpr int SetBitMask(int main, int bitMask) {
    return main | bitMask;
}
constexpr int ClearBitMask(int main, int bitMask) {
    return main & ~bitMask;
}
constexpr bool CheckBit(int main, int bitId) {
    return CheckBitMask(main, BitMask(bitId));
}
constexpr int SetBit(int& main, int bitId) {
    return main = SetBitMask(main, BitMask(bitId));
}
constexpr int ClearBit(int& main, int bitId) {
    return main = ClearBitMask(main, BitMask(bitId));
}

inline Vector3 WithX(Vector3 vector, float x) {
    return {x, vector.y, vector.z};
}
inline Vector3 WithY(Vector3 vector, float y) {
    return {vector.x, y, vector.z};
}
inline Vector3 WithZ(Vector3 vector, float z) {
    return {vector.x, vector.y, z};
}
inline Vector3 ScaleX(Vector3 vector, float scaler) {
    return WithX(vector, vector.x * scaler);
}
inline Vector3 ScaleY(Vector3 vector, float scaler) {
    return WithY(vector, vector.y * scaler);
}
inline Vector3 ScaleZ(Vector3 vector, float scaler) {
    return WithZ(vector, vector.z * scaler);
}
inline Vector3 SetX(Vector3& vector, float x) {
    return vector = WithX(vector, x);
}
inline Vector3 SetY(Vector3& vector, float y) {
    return vector = WithY(vector, y);
}
inline Vector3 SetZ(Vector3& vector, float z) {
    return vector = WithZ(vector, z);
}

/// Between -1 and 1, and always the same for one seed.
float RandomValue(Vector2 seed);
inline float RandomValue(float x, float y) {
    return RandomValue({x, y});
}
/// From 0 to 1, and smooth along `seed`.
float Noise01(float seed, float variant);

/// How far `key` lies from the lower to the upper of the ascending values around it: 0 below all, 1 above all. No
/// values log an error and give -1.
float BinaryLerpSearch(std::span<const float> values, float key);

/// Where the point falls along the line: 0 at `root`, 1 at `end`, not clamped. 0 when the two are one.
float ProjectPercent(Vector3 point, Vector3 root, Vector3 end);
Vector3 ClosestPointOnLineSegment(Vector3 point, Vector3 a, Vector3 b);
Vector3 ClosestPointOnLine(Vector3 point, Vector3 a, Vector3 b);
/// One segment of a uniform cubic B-spline.
Vector3 BSplineEvaluate(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t);
/// Where the line from `a` through `b` leaves the sphere; zero when it misses.
Vector3 FindIntersection(Vector3 centre, float radius, Vector3 a, Vector3 b);

struct Intersection {
    explicit operator bool() const { return IsOnBothSegments; }

    bool IsOnBothSegments = false;
    Vector2 Point;  ///< Where the two lines cross, also beyond the segments; zero when they are parallel.
};
Intersection Intersect(Vector2 line1V1, Vector2 line1V2, Vector2 line2V1, Vector2 line2V2);

}  // namespace common::MathKit
