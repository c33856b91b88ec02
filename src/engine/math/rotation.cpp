/*
 * Builds, compares and blends rotations held as quaternions, and composes matrices from them. The
 * functions that take directions or an axis normalize them first and handle the cases where no
 * axis is defined. A quaternion and its negative are the same rotation, so comparing and blending
 * have to allow for the sign.
 */
#include "engine/math/rotation.h"

#include <glm/gtc/quaternion.hpp>

namespace engine {

namespace {

Quaternion AboutUnitAxis(float degrees, Vector3 axis) {
    return glm::angleAxis(degrees * Math::Deg2Rad, axis);
}

float PositiveDegrees(float radians) {
    // Rounding noise below zero must not read as a full turn.
    constexpr float noise = 1e-4f;
    const float degrees = radians * Math::Rad2Deg;
    // -90 becomes 270, while -0.00001 becomes 0 and not 359.99999.
    return degrees < -noise ? degrees + 360 : degrees > 0 ? degrees : 0;
}

}  // namespace

Quaternion Euler(Vector3 degrees) {
    return AboutUnitAxis(degrees.y, Vectors::Up) * AboutUnitAxis(degrees.x, Vectors::Right) *
           AboutUnitAxis(degrees.z, Vectors::Forward);
}

Vector3 EulerAngles(Quaternion rotation) {
    const auto axes = glm::mat3_cast(Normalized(rotation));
    const Vector3 right = axes[0], up = axes[1], forward = axes[2];
    // The cosine of the pitch. It is not negative, so the pitch stays within 90 degrees of level
    // before it is wrapped.
    const float level = std::hypot(forward.x, forward.z);
    const float pitch = PositiveDegrees(std::atan2(-forward.y, level));

    constexpr float vertical = 1e-4f;
    // Looking straight up or down, `forward` has no heading and y and z turn about the same line.
    // The whole turn goes to y, read from `right`.
    if (level < vertical) return {pitch, PositiveDegrees(std::atan2(-right.z, right.x)), 0};
    // `right.y` and `up.y` are the sine and cosine of z, both times `level`, which cancels out.
    return {pitch, PositiveDegrees(std::atan2(forward.x, forward.z)), PositiveDegrees(std::atan2(right.y, up.y))};
}

Quaternion LookRotation(Vector3 forward, Vector3 up) {
    forward = Normalized(forward);
    const auto right = Normalized(Cross(Normalized(up), forward));
    if (right == Vectors::Zero) return FromToRotation(Vectors::Forward, forward);
    // `up` may lean towards `forward`, so a perpendicular one is rebuilt from the other two axes.
    return Normalized(glm::quat_cast(glm::mat3(right, Cross(forward, right), forward)));
}

Quaternion AngleAxis(float degrees, Vector3 axis) {
    axis = Normalized(axis);
    return axis == Vectors::Zero ? NoRotation : AboutUnitAxis(degrees, axis);
}

Quaternion FromToRotation(Vector3 from, Vector3 to) {
    from = Normalized(from);
    to = Normalized(to);
    const auto axis = Normalized(Cross(from, to));
    // Parallel directions give no axis. For equal ones the angle is 0 and the axis does not
    // matter; for opposite ones a half turn about any perpendicular will do.
    return AboutUnitAxis(Angle(from, to), axis == Vectors::Zero ? AnyPerpendicular(from) : axis);
}

Quaternion Normalized(Quaternion rotation) {
    return glm::normalize(rotation);
}

float Angle(Quaternion a, Quaternion b) {
    if (a == b) return 0;
    const auto turn = Inverse(a) * b;
    // The vector part has the sine of half the angle as its length, and `w` is the cosine.
    // Dropping the sign of `w` picks the shorter way, and `atan2` stays precise for tiny angles.
    return 2 * std::atan2(Length(Vector3(turn.x, turn.y, turn.z)), std::abs(turn.w)) * Math::Rad2Deg;
}

bool Approximately(Quaternion a, Quaternion b) {
    return std::abs(glm::dot(a, b)) > 1 - 1e-6f;
}

Quaternion Lerp(Quaternion from, Quaternion to, float t) {
    t = Math::Clamp01(t);
    // Flipping `to` when the dot product is negative makes the blend go the shorter way.
    return Normalized(from * (1 - t) + to * (Math::Sign(glm::dot(from, to)) * t));
}

Quaternion Slerp(Quaternion from, Quaternion to, float t) {
    return SlerpUnclamped(from, to, Math::Clamp01(t));
}

Quaternion SlerpUnclamped(Quaternion from, Quaternion to, float t) {
    return Normalized(glm::slerp(from, to, t));
}

Quaternion RotateTowards(Quaternion current, Quaternion target, float maxDegrees) {
    const float angle = Angle(current, target);
    // Zero is tested by itself because a negative `maxDegrees` would otherwise lead to a division
    // by zero. For 90 degrees apart and a limit of 30, `t` is 1/3.
    return angle == 0 || angle <= maxDegrees ? target : SlerpUnclamped(current, target, maxDegrees / angle);
}

Matrix4 Trs(Vector3 translation, Quaternion rotation, Vector3 scale) {
    const auto axes = glm::mat3_cast(rotation);
    // Scaling the columns of the rotation puts the scale first. `rotation` must be of unit length,
    // as it is not normalized here.
    return {Vector4(axes[0] * scale.x, 0), Vector4(axes[1] * scale.y, 0), Vector4(axes[2] * scale.z, 0),
            Vector4(translation, 1)};
}

Matrix4 Inverse(const Matrix4& matrix) {
    return glm::inverse(matrix);
}

}  // namespace engine
