/*
 * Turns, steps and damps one vector towards another, measures angles, and reads vectors and
 * rotations from nodes. Turning goes through `TurnedDirection`, which gives a direction without a
 * length, so its callers scale the result themselves. The functions for the plane lift their
 * arguments to z = 0 and run the ones for space, so a change to those changes both. The only state
 * is the velocity that a caller of `SmoothDamp` keeps from one call to the next.
 */
#include "engine/math/vector.h"

#include <algorithm>

#include <fmt/core.h>

#include "engine/core/node.h"
#include "engine/math/rotation.h"

namespace engine {

namespace {

/// The direction of `from`, turned towards `to`.
Vector3 TurnedDirection(Vector3 from, Vector3 to, float degrees) {
    const auto direction = Normalized(from);
    // Zero when the two are parallel or opposite. Any perpendicular then serves as the axis: the
    // angle is either about 0, or a half turn that may go round either way.
    const auto axis = Normalized(Cross(direction, Normalized(to)));
    return AngleAxis(degrees, axis == Vectors::Zero ? AnyPerpendicular(direction) : axis) * direction;
}

// Without this, a vector too short to normalise would be turned as if it pointed somewhere.
bool BothHaveDirection(Vector3 a, Vector3 b) {
    return std::min(Length(a), Length(b)) > Vectors::Tolerance;
}

template <class Vector>
void ReadAxes(const Node& node, Vector& value) {
    if (node.IsScalar()) {
        value = Vector(node.Float());
        return;
    }
    if (!node.IsList() || std::ssize(node.Items()) != Vector::length()) {
        node.Fail(fmt::format("expected one number or a list of {}", Vector::length()));
    }
    for (int axis = 0; axis < Vector::length(); ++axis) value[axis] = node.Items()[axis].Float();
}

}  // namespace

Vector3 ClampLength(Vector3 vector, float maxLength) {
    // Comparing squares leaves the root to vectors that are too long, so a zero vector is never
    // divided by its length. An infinite limit leaves the vector as it is.
    return SqrLength(vector) > maxLength * maxLength ? vector / Length(vector) * maxLength : vector;
}

Vector3 AnyPerpendicular(Vector3 vector) {
    // Up is preferred, so that a level direction turns round without leaving the ground.
    const auto direction = Normalized(vector);
    // Close to the vertical, little of up would be left on the plane, so right takes over once y
    // reaches 0.9 either way.
    return Normalized(ProjectOnPlane(std::abs(direction.y) < 0.9f ? Vectors::Up : Vectors::Right, direction));
}

Vector3 Slerp(Vector3 from, Vector3 to, float t) {
    if (!BothHaveDirection(from, to)) return Lerp(from, to, t);
    // The angle and the length are blended apart. From length 2 to length 4 at 90 degrees, a `t`
    // of 0.5 gives length 3 at 45 degrees.
    return TurnedDirection(from, to, Angle(from, to) * Math::Clamp01(t)) * Math::Lerp(Length(from), Length(to), t);
}

Vector3 MoveTowards(Vector3 current, Vector3 target, float maxStep) {
    const float distance = Distance(current, target);
    // The test for zero matters when `maxStep` is negative, as the second test then fails and the
    // next line would divide by zero.
    if (distance == 0 || distance <= maxStep) return target;
    return current + (target - current) / distance * maxStep;
}

Vector3 RotateTowards(Vector3 current, Vector3 target, float maxDegrees, float maxLengthStep) {
    // Without two directions there is no angle to limit, so only `maxLengthStep` counts.
    if (!BothHaveDirection(current, target)) return MoveTowards(current, target, maxLengthStep);
    return TurnedDirection(current, target, std::min(maxDegrees, Angle(current, target))) *
           Math::MoveTowards(Length(current), Length(target), maxLengthStep);
}

Vector3 SmoothDamp(Vector3 current, Vector3 target, Vector3& velocity, float smoothTime, float deltaTime,
                   float maxSpeed) {
    if (deltaTime <= 0) return current;

    // The exact solution of x'' = -2wx' - w²x, for an offset x from a target that is near enough for `maxSpeed`.
    constexpr float shortestTime = 1e-4f;
    // Keeps the division below from meeting a zero.
    smoothTime = std::max(smoothTime, shortestTime);
    const float frequency = 2 / smoothTime;
    const float decay = std::exp(-frequency * deltaTime);
    // Too far from the target, the offset is cut short, and `current - offset` stands in for the
    // target as a nearer one on the same line.
    const auto offset = ClampLength(current - target, maxSpeed * smoothTime);
    const auto drift = (velocity + frequency * offset) * deltaTime;
    // From rest at offset 1, with a `smoothTime` of 0.5 and a `deltaTime` of 0.25, the frequency
    // is 4, the decay 0.368 and the drift 1, so the new offset is 2 * 0.368 = 0.736.
    const auto next = current - offset + (offset + drift) * decay;

    // Positive once `next` lies beyond the real target, as seen from `current`. The velocity is
    // then dropped too, or it would carry the next call past the target.
    const bool overshoots = Dot(target - current, next - target) > 0;
    velocity = overshoots ? Vectors::Zero : (velocity - frequency * drift) * decay;
    return overshoots ? target : next;
}

Vector3 Project(Vector3 vector, Vector3 direction) {
    const float sqrLength = SqrLength(direction);
    return sqrLength > 0 ? direction * Dot(vector, direction) / sqrLength : Vectors::Zero;
}

float Angle(Vector3 from, Vector3 to) {
    // Unlike the arc cosine, this stays exact for small angles.
    const float sine = Length(Cross(from, to));
    const float cosine = Dot(from, to);
    // The lengths of both vectors scale sine and cosine alike, so neither has to be normalised.
    // The test for zero is needed because a dot product may be -0, for which `atan2` would give
    // 180 degrees.
    return sine == 0 && cosine == 0 ? 0 : std::atan2(sine, cosine) / Math::Pi * 180;
}

float SignedAngle(Vector3 from, Vector3 to, Vector3 axis) {
    return Angle(from, to) * Math::Sign(Dot(axis, Cross(from, to)));
}

Vector2 ClampLength(Vector2 vector, float maxLength) {
    return Vector2(ClampLength(Vector3(vector, 0), maxLength));
}

Vector2 MoveTowards(Vector2 current, Vector2 target, float maxStep) {
    return Vector2(MoveTowards(Vector3(current, 0), Vector3(target, 0), maxStep));
}

Vector2 SmoothDamp(Vector2 current, Vector2 target, Vector2& velocity, float smoothTime, float deltaTime,
                   float maxSpeed) {
    Vector3 state(velocity, 0);
    const auto next = SmoothDamp(Vector3(current, 0), Vector3(target, 0), state, smoothTime, deltaTime, maxSpeed);
    velocity = Vector2(state);
    return Vector2(next);
}

float Angle(Vector2 from, Vector2 to) {
    return Angle(Vector3(from, 0), Vector3(to, 0));
}

float SignedAngle(Vector2 from, Vector2 to) {
    // From x to y the cross product points forward, which makes that turn +90.
    return SignedAngle(Vector3(from, 0), Vector3(to, 0), Vectors::Forward);
}

void ReadContent(const Node& node, Vector2& value) {
    ReadAxes(node, value);
}
void ReadContent(const Node& node, Vector3& value) {
    ReadAxes(node, value);
}
void ReadContent(const Node& node, Vector4& value) {
    ReadAxes(node, value);
}

void ReadContent(const Node& node, Quaternion& value) {
    // Checked before `ReadAxes`, which would also take a single number for all three angles.
    if (!node.IsList() || node.Items().size() != 3) node.Fail("expected three angles: [x, y, z]");
    Vector3 degrees;
    ReadAxes(node, degrees);
    value = Euler(degrees);
}

}  // namespace engine
