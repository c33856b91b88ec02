#pragma once

#include "engine/math/vector.h"

// `rotation * vector` turns a vector. `a * b` turns by b first, then by a.

namespace engine {

inline constexpr Quaternion NoRotation{1, 0, 0, 0};

/// Turns about z, then x, then y. A positive y turns right, a positive x dips the nose.
Quaternion Euler(Vector3 degrees);
inline Quaternion Euler(float x, float y, float z) {
    return Euler(Vector3(x, y, z));
}
/// Each angle is at least 0 and below 360. Looking straight up or down, z is 0.
Vector3 EulerAngles(Quaternion rotation);

/// No rotation for a zero `forward`; the shortest one when `up` is parallel to it.
Quaternion LookRotation(Vector3 forward, Vector3 up = Vectors::Up);
/// No rotation for a zero axis.
Quaternion AngleAxis(float degrees, Vector3 axis);
/// The shortest turn from one direction to another.
Quaternion FromToRotation(Vector3 from, Vector3 to);

inline Quaternion Inverse(Quaternion rotation) {
    return {rotation.w, -rotation.x, -rotation.y, -rotation.z};
}
Quaternion Normalized(Quaternion rotation);
/// 0..180.
float Angle(Quaternion a, Quaternion b);
/// Within a sixth of a degree.
bool Approximately(Quaternion a, Quaternion b);

// These take the shorter way round, and clamp `t` to 0..1 unless they say otherwise.
Quaternion Lerp(Quaternion from, Quaternion to, float t);
Quaternion Slerp(Quaternion from, Quaternion to, float t);
Quaternion SlerpUnclamped(Quaternion from, Quaternion to, float t);
Quaternion RotateTowards(Quaternion current, Quaternion target, float maxDegrees);

/// The matrix that scales, then rotates, then translates.
Matrix4 Trs(Vector3 translation, Quaternion rotation, Vector3 scale);
/// For a matrix without perspective.
inline Vector3 MultiplyPoint(const Matrix4& matrix, Vector3 point) {
    return Vector3(matrix * Vector4(point, 1));
}
/// Leaves out the translation.
inline Vector3 MultiplyVector(const Matrix4& matrix, Vector3 vector) {
    return Vector3(matrix * Vector4(vector, 0));
}
Matrix4 Inverse(const Matrix4& matrix);

}  // namespace engine
