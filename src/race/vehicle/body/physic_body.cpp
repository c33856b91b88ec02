#include "race/vehicle/body/physic_body.h"

#include "engine/core/describe.h"
#include "race/vehicle/body/virtual_wheel.h"
#include "race/vehicle/driving/steer_support.h"

namespace race {

DESCRIBE(PhysicBody, FIELD(_rb), FIELD(_steerSupport).Optional(), FIELD(_wheels), FIELD(_sidewaysDrag));

void GripSideways(Rigidbody& body, float drag, float deltaTime) {
    Vector3 local = Inverse(body.Rotation()) * body.Velocity();
    local.x *= 1 - Math::Clamp01(drag * deltaTime);
    body.SetVelocity(body.Rotation() * local);
}

void PhysicBody::AddForce(Vector3 force, ForceMode mode) {
    if (CheckInfinity(force)) return Log::Error("Force is infinity or NaN");
    _rb->AddForce(force, mode);
}

void PhysicBody::AddForceAtPosition(Vector3 force, Vector3 point, ForceMode mode) {
    if (CheckInfinity(force)) return Log::Error("Force is infinity or NaN");
    _rb->AddForceAtPosition(force, point, mode);
}

void PhysicBody::AddTorque(Vector3 torque, ForceMode mode) {
    if (CheckInfinity(torque)) return Log::Error("torque is infinity or NaN");
    _rb->AddTorque(torque, mode);
}

bool PhysicBody::IsOnGround() const {
    return VirtualWheel::AnyOnGround(_wheels);
}

void PhysicBody::TickUpdate(float deltaTime) {
    if (deltaTime == 0) return;

    for (const auto& wheel : _wheels) wheel->Tick(deltaTime);
    if (_steerSupport) _steerSupport->Tick(deltaTime);
    _sidewaysDrag.Update();
    OnGround = IsOnGround();
    GripSideways(*_rb, _sidewaysDrag, deltaTime);
    UpdateInformation();
}

void PhysicBody::WhenEnabled() {
    VirtualBody::WhenEnabled();
    _rb->SetKinematic(false);
}

void PhysicBody::WhenDisabled() {
    VirtualBody::WhenDisabled();
    if (_rb) _rb->SetKinematic(true);
}

}  // namespace race
