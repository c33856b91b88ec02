/*
 * Stateless formulas on vectors. The force functions build on one another: the one for a body
 * supplies its centre of mass and inertia, and the one for a rotation multiplies the resulting
 * spin by time.
 */
#include "common/math/math_extend.h"

#include "engine/math/rotation.h"
#include "engine/physics/rigidbody.h"

namespace common::MathExtend {

// The four weights add up to 1. At `t` 0 only `p0` counts, at 1 only `p3`, and at 0.5 they are
// 0.125, 0.375, 0.375 and 0.125.
Vector3 CalculateCubicBezierPoint(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t) {
    const float u = 1 - t;
    return u * u * u * p0 + 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t * p3;
}

Vector3 GetDirectionByAngle(Vector3 direction, Vector3 forward, Vector3 right, float angle) {
    if (angle < 0 || angle >= 90) return forward;
    // With perpendicular unit axes, 0 degrees gives the side itself and 45 gives equal parts of
    // side and `forward`, as the tangent is 1. The tangent has no value at 90, hence the check
    // above.
    return Normalized(Math::Sign(Dot(direction, right)) * right + std::tan(angle * Math::Deg2Rad) * forward);
}

// Matches the direction of a true projection on the plane only when `t1` and `t2` are
// perpendicular.
Vector3 ProjectVectorOnPlane(Vector3 t1, Vector3 t2, Vector3 vector) {
    return GetAverageDirection(Project(vector, t1), Project(vector, t2));
}

Vector3 GetAverageDirection(Vector3 vector1, Vector3 vector2) {
    return Normalized(vector1 + vector2);
}

Vector3 ConvertWorldToLocal(Vector3 worldPos, Weak<Transform> transform) {
    return transform->InverseTransformPoint(worldPos);
}

Vector2 GetUnitVectorByAngle(float angleRad) {
    return {std::cos(angleRad), std::sin(angleRad)};
}

Vector3 ProjectPointOnVector(Vector3 point, Vector3 vectorOrigin, Vector3 vectorDirection) {
    // Normalised so that the length of the direction does not matter: from the origin along (2, 0,
    // 0), the point (3, 4, 0) lands on (3, 0, 0).
    const Vector3 along = Normalized(vectorDirection);
    return vectorOrigin + along * Dot(point - vectorOrigin, along);
}

Vector3 ConvertForceToAngularVelocity(Vector3 force, Vector3 point, Weak<Rigidbody> body) {
    return ConvertForceAtPointToAngularVelocity(force, point, body->GetTransform(), body->WorldCenterOfMass(),
                                                body->InertiaTensor());
}

Vector3 ConvertForceAtPointToAngularVelocity(Vector3 force, Vector3 point, Weak<Transform> transform,
                                             Vector3 worldCenterOfMass, Vector3 inertiaTensor) {
    // The inertia is divided out axis by axis, so the torque must first be turned into the
    // transform's axes, and the result back to the world's.
    const Vector3 localTorque = transform->InverseTransformDirection(Cross(point - worldCenterOfMass, force));
    return transform->TransformDirection(localTorque / inertiaTensor);
}

Quaternion ConvertForceAtPointToRotation(Vector3 force, Vector3 point, Weak<Transform> transform,
                                         Vector3 worldCenterOfMass, Vector3 inertiaTensor, float deltaTime) {
    const auto spin = ConvertForceAtPointToAngularVelocity(force, point, transform, worldCenterOfMass, inertiaTensor);
    // The length of the spin is its speed in radians: 2 a second for 0.5 seconds is 1 radian,
    // about 57.3 degrees.
    return AngleAxis(Length(spin) * deltaTime * Math::Rad2Deg, spin);
}

Vector3 ConvertRotaAngleToAngularVelocity(float radianAngle, float duration, Vector3 axis) {
    // `duration` must not be 0 here.
    return radianAngle / duration * (Approximately(axis, Vectors::Zero) ? Vectors::Up : axis);
}

Vector3 ConvertDistanceToVelocity(float distance, float duration, Vector3 direction) {
    return duration <= 0 ? direction : Normalized(direction) * (distance / duration);
}

}  // namespace common::MathExtend
