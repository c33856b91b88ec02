/*
 * Ticks two kinds of wheeled body, which both refresh OnGround from their wheels first but differ
 * in order. VehicleBody ticks its children before the base class's update; VirtualCarBody moves,
 * then updates its velocities, and ticks its children last.
 */
#include "spare/race/vehicle/body/wheeled_bodies.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE(WheeledBody, FIELD(_wheels));
DESCRIBE(VehicleBody, FIELD(_sidewaysDrag), FIELD(_maxForce));
DESCRIBE(VirtualCarBody, FIELD(DriftDrag));

void WheeledBody::TickChildren(float deltaTime) {
    for (const auto& child : _childPhysic) child->Tick(deltaTime);
}

void VehicleBody::TickUpdate(float deltaTime) {
    if (deltaTime == 0) return;

    OnGround = VirtualWheel::AnyOnGround(Wheels());
    TickChildren(deltaTime);
    VirtualBody::TickUpdate(deltaTime);
}

void VehicleBody::UpdateVelocity(float deltaTime) {
    Accelerate(deltaTime, _maxForce);
    // The 1 leaves speed along the body's own up axis undamped.
    const Vector3 kept(Kept(_sidewaysDrag, deltaTime), 1, Kept(_drag, deltaTime));
    _velocity = TransformVector(InverseTransformVector(_velocity) * kept);
}

void VirtualCarBody::TickUpdate(float deltaTime) {
    if (deltaTime == 0) return;

    OnGround = VirtualWheel::AnyOnGround(Wheels());
    Move(deltaTime);
    // With a DriftDrag of 100, a tick of 0.02 s gives 2, clamped to 1: all sideways speed goes.
    // Unclamped, it would be reversed.
    _velocity -= Project(_velocity, TransformVector(Vectors::Right)) * Math::Clamp01(DriftDrag * deltaTime);
    UpdateVelocity(deltaTime);
    UpdateAngularVelocity(deltaTime);
    TickChildren(deltaTime);
}

void VirtualCarBody::UpdateVelocity(float deltaTime) {
    Accelerate(deltaTime);
    _velocity *= Vector3(Kept(_drag, deltaTime), 1, Kept(_drag, deltaTime));
}

}  // namespace race
