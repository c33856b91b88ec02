/*
 * Holds a body's settings and velocities, and gathers what pushes it until the physics step.
 * Pushes add up in `_linear` and `_angular`, kept apart by mode, and nothing here turns them into
 * velocity. A change of mass, constraints, centre or kinematic state marks the mirror as stale,
 * and the getters that read from the mirror refresh the world first, so as not to see the old
 * body.
 */
#include "engine/physics/rigidbody.h"

#include <cmath>

#include "engine/core/describe.h"
#include "engine/core/node.h"
#include "engine/physics/world/physics_world.h"

namespace engine {
namespace {

bool IsFiniteVector(Vector3 vector) {
    // One check of the sum will do: a NaN or an infinity carries through, and opposite infinities
    // make NaN. Finite parts whose sum overflows are refused too.
    return std::isfinite(vector.x + vector.y + vector.z);
}

}  // namespace

DESCRIBE_ENUM(ForceMode, Force, Impulse, VelocityChange, Acceleration);
DESCRIBE_ENUM(BodyConstraints, None, FreezePositionX, FreezePositionY, FreezePositionZ, FreezeRotationX,
              FreezeRotationY, FreezeRotationZ, FreezePosition, FreezeRotation, FreezeAll);
DESCRIBE(Rigidbody, FIELD(_kinematic), FIELD(_continuous), FIELD(_mass), FIELD(_centerOfMass), FIELD(_constraints),
         FIELD(UseGravity).Named("gravity"), FIELD(Drag).Named("drag"), FIELD(AngularDrag).Named("angularDrag"),
         FIELD(MaxAngularVelocity).Named("maxAngularVelocity"), METHOD(SetKinematic));

void Rigidbody::SetKinematic(bool kinematic) {
    if (std::exchange(_kinematic, kinematic) == kinematic) return;

    if (kinematic) {
        _velocity = _angularVelocity = {};
        // Pushes still waiting go as well, so that none is left over for when the body is dynamic
        // again.
        _linear = _angular = {};
    }
    Rebuild();
}

void Rigidbody::SetMass(float mass) {
    if (std::exchange(_mass, mass) != mass) Rebuild();
}

void Rigidbody::SetConstraints(BodyConstraints constraints) {
    if (std::exchange(_constraints, constraints) != constraints) Rebuild();
}

Vector3 Rigidbody::CenterOfMass() const {
    // A centre that has been set wins. Without one, a body outside the world has no mirror to ask
    // and answers zero.
    if (_centerOfMass || !_mirror) return _centerOfMass.value_or(Vector3());

    Global<PhysicsWorld>().Refresh();
    return _mirror->CenterOfMass();
}

Vector3 Rigidbody::InertiaTensor() const {
    if (!_mirror) return Vector3(_mass);

    Global<PhysicsWorld>().Refresh();
    return _mirror->Inertia();
}

void Rigidbody::SetCenterOfMass(Vector3 center) {
    // An unset centre differs from any vector, so setting zero for the first time also rebuilds.
    if (std::exchange(_centerOfMass, center) != center) Rebuild();
}

void Rigidbody::SetPosition(Vector3 position) {
    if (IsFiniteVector(position)) GetTransform()->SetPosition(position);
}

void Rigidbody::SetVelocity(Vector3 velocity) {
    if (IsFiniteVector(velocity)) _velocity = velocity;
}

void Rigidbody::SetAngularVelocity(Vector3 angularVelocity) {
    if (IsFiniteVector(angularVelocity)) _angularVelocity = angularVelocity;
}

Vector3 Rigidbody::VelocityAt(Vector3 worldPoint) const {
    // Turning at (0, 2, 0), a point 3 m along x from the centre of mass adds (0, 0, -6).
    return _velocity + Cross(_angularVelocity, worldPoint - WorldCenterOfMass());
}

void Rigidbody::AddForce(Vector3 force, ForceMode mode) {
    if (Accepts(force)) _linear.Add(force, mode);
}

void Rigidbody::AddTorque(Vector3 torque, ForceMode mode) {
    if (Accepts(torque)) _angular.Add(torque, mode);
}

void Rigidbody::AddForceAtPosition(Vector3 force, Vector3 worldPoint, ForceMode mode) {
    AddForce(force, mode);

    // The modes that ignore the mass still turn the body against its inertia, or its shape would not matter.
    const Vector3 torque = Cross(worldPoint - WorldCenterOfMass(), force);
    switch (mode) {
        // With a mass of 4, a velocity change of 1 at a right angle, 2 m off the centre, gives 2 *
        // 4 = 8, the same turn as an impulse of 4 there.
        case ForceMode::VelocityChange: return AddTorque(torque * _mass, ForceMode::Impulse);
        case ForceMode::Acceleration: return AddTorque(torque * _mass, ForceMode::Force);
        default: return AddTorque(torque, mode);
    }
}

void Rigidbody::AddExplosionForce(float strength, Vector3 center, float radius, float upwards, ForceMode mode) {
    const Vector3 target = WorldCenterOfMass();
    // At 4 m from the centre with a radius of 10 the share is 0.6; beyond the radius it is clamped
    // to 0.
    const float share = radius > 0 ? Math::Clamp01(1 - Distance(target, center) / radius) : 1;
    const Vector3 direction = Normalized(target - center + Vectors::Up * upwards);
    // A blast right at the centre of mass has no direction, and throws the body up.
    AddForce((direction == Vectors::Zero ? Vectors::Up : direction) * strength * share, mode);
}

void Rigidbody::Push::Add(Vector3 amount, ForceMode mode) {
    switch (mode) {
        case ForceMode::Force: Force += amount; return;
        case ForceMode::Impulse: Impulse += amount; return;
        case ForceMode::VelocityChange: VelocityChange += amount; return;
        case ForceMode::Acceleration: Acceleration += amount; return;
    }
    // Reached only by a number that is no named mode, such as 3.
    throw RangeError(fmt::format("There is no force mode {}", static_cast<int>(mode)));
}

bool Rigidbody::Accepts(Vector3 push) const {
    return !_kinematic && IsActiveAndEnabled() && IsFiniteVector(push);
}

void Rigidbody::WhenEnabled() {
    Global<PhysicsWorld>().Add(*this);
}

void Rigidbody::WhenDisabled() {
    // Pushes from before the switch-off must not act once the body is enabled again.
    _linear = _angular = {};
    Global<PhysicsWorld>().Remove(*this);
}

void Rigidbody::Rebuild() {
    if (_mirror) Global<PhysicsWorld>().MarkStale(*_mirror);
}

}  // namespace engine
