/*
 * Changes the motion of a car or an object when they touch. Some of these obstacles scale the
 * car's speed or push it aside, one replaces its speed along the track, and the last takes its own
 * push from the car.
 */
#include "race/hazards/props/pushers.h"

#include "engine/core/describe.h"
#include "race/vehicle/car_operations.h"

namespace race {

DESCRIBE(ObstaclePusher, FIELD(_overrideDirection), FIELD(_pushDirection), FIELD(_useRootRotation), FIELD(_forceBias),
         FIELD(_scale), FIELD(SlowPercent));
DESCRIBE(ObstaclePusher2Directions, FIELD(_handlePoint), FIELD(_rightPushDirection), FIELD(_leftPushDirection),
         FIELD(_speedFactor), FIELD(_projectedSpeedFactor), FIELD(_forceBias));
DESCRIBE(ObstacleSetRaceSpeed, FIELD(_speed));
DESCRIBE(ObstacleSlow, FIELD(_speedReduction));
DESCRIBE(PushableObject, FIELD(_rb));

void ObstaclePusher::Push(Weak<BaseCarController> vehicle) {
    vehicle->Machine->ScaleSpeed(1 - SlowPercent);
    Shove(GetTransform(), vehicle);
}

void ObstaclePusher2Directions::HandleInteract(Weak<BaseCarController> vehicle) {
    const auto body = vehicle->Rb();
    // The handle point is taken into the car's space, where a positive x is to the right. A pusher
    // on the car's right uses the left push, and the other way round.
    const bool isOnCarsRight = body->InverseTransformPoint(GetTransform()->TransformPoint(_handlePoint)).x > 0;
    const Vector3 direction =
        GetTransform()->Rotation() * (isOnCarsRight ? _leftPushDirection : _rightPushDirection) * Vectors::Forward;
    // At the defaults, a speed of 10 with no motion along the push gives 20 + 200 = 220. Moving
    // against the push at 5 takes 100 off.
    const float force =
        _forceBias + body->Speed() * _speedFactor + Dot(body->Velocity(), direction) * _projectedSpeedFactor;
    BaseCarControllerExtensions::HandleHitObstacle(vehicle, direction * force);
}

void ObstacleSetRaceSpeed::Interact(Weak<BaseCarController> vehicle) {
    const Vector3 along = vehicle->Projector().Tangent;
    // Removes the part along the track before adding the new one: 30 along and 4 sideways with
    // `_speed` 12 becomes 12 along and 4 sideways.
    vehicle->Rb()->SetVelocity(ProjectOnPlane(vehicle->Rb()->Velocity(), along) + along * _speed);
}

void ObstacleSlow::Interact(Weak<BaseCarController> vehicle) {
    // Shares multiply: at 0.5, two contacts leave a quarter of the speed.
    vehicle->Machine->ScaleSpeed(1 - _speedReduction);
}

void PushableObject::HandleInteract(Weak<BaseCarController> vehicle) {
    // As an impulse it is divided by the object's mass: a car at 10 m/s adds 5 m/s to an object of
    // 2 kg.
    _rb->AddForce(vehicle->Rb()->Velocity(), ForceMode::Impulse);
}

}  // namespace race
