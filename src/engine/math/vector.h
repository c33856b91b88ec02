#pragma once

#include <cmath>

#include <glm/ext/matrix_float4x4.hpp>
#include <glm/ext/quaternion_float.hpp>
#include <glm/ext/vector_float2.hpp>
#include <glm/ext/vector_float3.hpp>
#include <glm/ext/vector_float4.hpp>

#include "engine/math/scalar.h"

// Space is left-handed: x right, y up, z forward. Angles are in degrees. Vectors start at zero, rotations and matrices
// at identity. `==` compares exactly; `Approximately` forgives rounding.

namespace engine {

class Node;

using Vector2 = glm::vec2;
using Vector3 = glm::vec3;
using Vector4 = glm::vec4;
/// Its constructor takes w first. See rotation.h.
using Quaternion = glm::quat;
using Matrix4 = glm::mat4;

namespace Vectors {
inline constexpr Vector3 Zero{0, 0, 0};
inline constexpr Vector3 One{1, 1, 1};
inline constexpr Vector3 Right{1, 0, 0};
inline constexpr Vector3 Left{-1, 0, 0};
inline constexpr Vector3 Up{0, 1, 0};
inline constexpr Vector3 Down{0, -1, 0};
inline constexpr Vector3 Forward{0, 0, 1};
inline constexpr Vector3 Back{0, 0, -1};

/// A vector of this length or less has no direction.
inline constexpr float Tolerance = 1e-5f;
}  // namespace Vectors

inline float Dot(Vector3 a, Vector3 b) {
    return a.x * b.x + a.y * b.y + a.z * b.z;
}
/// Up crossed with forward is right.
inline Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
inline float SqrLength(Vector3 vector) {
    return Dot(vector, vector);
}
inline float Length(Vector3 vector) {
    return std::sqrt(SqrLength(vector));
}
inline float Distance(Vector3 a, Vector3 b) {
    return Length(a - b);
}
/// Zero for a vector that has no direction.
inline Vector3 Normalized(Vector3 vector) {
    const float length = Length(vector);
    return length > Vectors::Tolerance ? vector / length : Vectors::Zero;
}
inline bool Approximately(Vector3 a, Vector3 b) {
    return SqrLength(a - b) < Vectors::Tolerance * Vectors::Tolerance;
}
Vector3 ClampLength(Vector3 vector, float maxLength);
/// Some unit vector at a right angle to this one.
Vector3 AnyPerpendicular(Vector3 vector);

inline Vector3 LerpUnclamped(Vector3 from, Vector3 to, float t) {
    return from + (to - from) * t;
}
/// `t` is clamped to 0..1.
inline Vector3 Lerp(Vector3 from, Vector3 to, float t) {
    return LerpUnclamped(from, to, Math::Clamp01(t));
}
/// Turns at an even rate while the length changes linearly. `t` is clamped to 0..1.
Vector3 Slerp(Vector3 from, Vector3 to, float t);
/// Never overshoots.
Vector3 MoveTowards(Vector3 current, Vector3 target, float maxStep);
/// Turns by at most `maxDegrees` and changes the length by at most `maxLengthStep`.
Vector3 RotateTowards(Vector3 current, Vector3 target, float maxDegrees, float maxLengthStep);
/// See `Math::SmoothDamp`.
Vector3 SmoothDamp(Vector3 current, Vector3 target, Vector3& velocity, float smoothTime, float deltaTime,
                   float maxSpeed = Math::Infinity);

/// The part of `vector` along `direction`, which may have any length.
Vector3 Project(Vector3 vector, Vector3 direction);
inline Vector3 ProjectOnPlane(Vector3 vector, Vector3 normal) {
    return vector - Project(vector, normal);
}
inline Vector3 Reflect(Vector3 vector, Vector3 unitNormal) {
    return vector - 2 * Dot(vector, unitNormal) * unitNormal;
}

/// 0..180; 0 when either is zero.
float Angle(Vector3 from, Vector3 to);
/// `Angle`, negative when the turn goes against `axis`. About up, a turn to the right is positive.
float SignedAngle(Vector3 from, Vector3 to, Vector3 axis);

// The same in the plane.

inline float Dot(Vector2 a, Vector2 b) {
    return a.x * b.x + a.y * b.y;
}
inline float SqrLength(Vector2 vector) {
    return Dot(vector, vector);
}
inline float Length(Vector2 vector) {
    return std::sqrt(SqrLength(vector));
}
inline float Distance(Vector2 a, Vector2 b) {
    return Length(a - b);
}
inline Vector2 Normalized(Vector2 vector) {
    return Vector2(Normalized(Vector3(vector, 0)));
}
inline bool Approximately(Vector2 a, Vector2 b) {
    return Approximately(Vector3(a, 0), Vector3(b, 0));
}
inline Vector2 LerpUnclamped(Vector2 from, Vector2 to, float t) {
    return from + (to - from) * t;
}
inline Vector2 Lerp(Vector2 from, Vector2 to, float t) {
    return LerpUnclamped(from, to, Math::Clamp01(t));
}
Vector2 ClampLength(Vector2 vector, float maxLength);
Vector2 MoveTowards(Vector2 current, Vector2 target, float maxStep);
Vector2 SmoothDamp(Vector2 current, Vector2 target, Vector2& velocity, float smoothTime, float deltaTime,
                   float maxSpeed = Math::Infinity);
float Angle(Vector2 from, Vector2 to);
/// Counter-clockwise is positive.
float SignedAngle(Vector2 from, Vector2 to);

/// `[x, y, z]`, or one number for all axes.
void ReadContent(const Node& node, Vector2& value);
void ReadContent(const Node& node, Vector3& value);
void ReadContent(const Node& node, Vector4& value);
/// Euler degrees: `[x, y, z]`.
void ReadContent(const Node& node, Quaternion& value);

}  // namespace engine
