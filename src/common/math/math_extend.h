#pragma once

#include "common/layer.h"
#include "engine/core/weak.h"
#include "engine/math/vector.h"

namespace engine {
class Rigidbody;
class Transform;
}  // namespace engine

/// Directions, and the velocities that scenery gets from a hit. Angular velocities are in radians.
namespace common::MathExtend {

constexpr float TAU = 2 * Math::Pi;
constexpr float MeterPerSecondToKmPerHour = 3.6f;

/// Not clamped; the input range must not be empty.
inline float Remap(float input, float inputMin, float inputMax, float outputMin, float outputMax) {
    return (input - inputMin) / (inputMax - inputMin) * (outputMax - outputMin) + outputMin;
}
/// The output range must run from low to high.
inline float RemapClamp(float input, float inputMin, float inputMax, float outputMin, float outputMax) {
    return Math::Clamp(Remap(input, inputMin, inputMax, outputMin, outputMax), outputMin, outputMax);
}

Vector3 CalculateCubicBezierPoint(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t);

/// From the side that `direction` lies on, tilted towards `forward` by `angle` degrees; `forward` outside 0..90.
Vector3 GetDirectionByAngle(Vector3 direction, Vector3 forward, Vector3 right, float angle);
/// The direction of the sum of the vector's projections on two axes.
Vector3 ProjectVectorOnPlane(Vector3 t1, Vector3 t2, Vector3 vector);
Vector3 GetAverageDirection(Vector3 vector1, Vector3 vector2);
Vector3 ConvertWorldToLocal(Vector3 worldPos, Weak<Transform> transform);
Vector2 GetUnitVectorByAngle(float angleRad);
Vector3 ProjectPointOnVector(Vector3 point, Vector3 vectorOrigin, Vector3 vectorDirection);

/// The change of angular velocity from an impulse at a point of the world.
Vector3 ConvertForceToAngularVelocity(Vector3 force, Vector3 point, Weak<Rigidbody> body);
Vector3 ConvertForceAtPointToAngularVelocity(Vector3 force, Vector3 point, Weak<Transform> transform,
                                             Vector3 worldCenterOfMass, Vector3 inertiaTensor);
/// The turn that this makes in `deltaTime`.
Quaternion ConvertForceAtPointToRotation(Vector3 force, Vector3 point, Weak<Transform> transform,
                                         Vector3 worldCenterOfMass, Vector3 inertiaTensor, float deltaTime);

/// A zero axis means up. The axis is not normalised.
Vector3 ConvertRotaAngleToAngularVelocity(float radianAngle, float duration, Vector3 axis);
/// Gives `direction` as it is when there is no duration.
Vector3 ConvertDistanceToVelocity(float distance, float duration, Vector3 direction);

inline float ConvertSpeedToTime(float distance, float speed) {
    return distance / speed;
}
inline float ConvertVelocityToTime(float distance, Vector3 velocity) {
    return distance / Length(velocity);
}

}  // namespace common::MathExtend
