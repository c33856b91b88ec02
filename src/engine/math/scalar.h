#pragma once

#include <cmath>
#include <limits>
#include <type_traits>

/// Arithmetic on single numbers. Angles are in degrees.
namespace engine::Math {

inline constexpr float Pi = 3.14159265358979f;
inline constexpr float Deg2Rad = Pi / 180.0f;
inline constexpr float Rad2Deg = 180.0f / Pi;
inline constexpr float Infinity = std::numeric_limits<float>::infinity();
/// The smallest float above zero.
inline constexpr float Epsilon = std::numeric_limits<float>::denorm_min();

/// Unlike `std::clamp` it allows `min > max`; `min` is tested first.
template <class T>
constexpr T Clamp(T value, std::type_identity_t<T> min, std::type_identity_t<T> max) {
    return value < min ? min : value > max ? max : value;
}
constexpr float Clamp01(float value) {
    return Clamp(value, 0, 1);
}

/// 1 for zero and above, otherwise -1.
constexpr float Sign(float value) {
    return value >= 0 ? 1.0f : -1.0f;
}

/// Equal but for a millionth of the larger one.
bool Approximately(float a, float b);

constexpr float LerpUnclamped(float from, float to, float t) {
    return from + (to - from) * t;
}
/// `t` is clamped to 0..1.
constexpr float Lerp(float from, float to, float t) {
    return LerpUnclamped(from, to, Clamp01(t));
}
/// Where `value` lies between the two, clamped to 0..1; 0 when they are equal.
constexpr float InverseLerp(float from, float to, float value) {
    return from == to ? 0 : Clamp01((value - from) / (to - from));
}
/// Like `Lerp`, easing in and out.
float SmoothStep(float from, float to, float t);
/// Never overshoots. A negative step moves away.
float MoveTowards(float current, float target, float maxStep);
/// One step of a critically damped spring that arrives in about `smoothTime`. `velocity` is its state between calls.
float SmoothDamp(float current, float target, float& velocity, float smoothTime, float deltaTime,
                 float maxSpeed = Infinity);

/// Wraps into 0..length, negative values too; 0 when the length is.
float Repeat(float value, float length);
/// Runs from 0 to `length` and back as `value` grows.
float PingPong(float value, float length);

/// The shortest turn between two angles: above -180, up to 180.
float DeltaAngle(float from, float to);
float LerpAngle(float from, float to, float t);
float MoveTowardsAngle(float current, float target, float maxStep);
float SmoothDampAngle(float current, float target, float& velocity, float smoothTime, float deltaTime,
                      float maxSpeed = Infinity);

/// Halves go to the even neighbour.
inline float Round(float value) {
    return std::nearbyint(value);
}
inline double Round(double value) {
    return std::nearbyint(value);
}
/// To that many decimals; halves go to the even neighbour.
double Round(double value, int decimals);

/// Drops the fraction. Unlike a cast it is safe for any value: one out of range saturates, and NaN gives 0.
template <class Integer = int>
constexpr Integer TruncateToInt(double value) {
    using Limits = std::numeric_limits<Integer>;
    if (value >= static_cast<double>(Limits::max())) return Limits::max();
    if (value <= static_cast<double>(Limits::min())) return Limits::min();
    return value == value ? static_cast<Integer>(value) : 0;
}
inline int RoundToInt(double value) {
    return TruncateToInt(Round(value));
}
inline int FloorToInt(double value) {
    return TruncateToInt(std::floor(value));
}
inline int CeilToInt(double value) {
    return TruncateToInt(std::ceil(value));
}

}  // namespace engine::Math
