#include "race/vehicle/body/virtual_body.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/physics/physics.h"

namespace race {

DESCRIBE(VirtualBody, FIELD(_drag), FIELD(_angularDrag), FIELD(_mass));

void VirtualBody::SetPosition(Vector3 position) {
    _localPosition = position;
    GetTransform()->SetLocalPosition(position);
}

void VirtualBody::SetRotation(Quaternion rotation) {
    _localRotation = rotation;
    GetTransform()->SetLocalRotation(rotation);
}

void VirtualBody::AddForce(Vector3 force, ForceMode mode) {
    if (Time::Scale() != 0) _forceQueue.push_back(force * FactorOf(mode));
}

void VirtualBody::AddForceAtPosition(Vector3 force, Vector3 point, ForceMode mode) {
    AddForce(force, mode);
    _torqueQueue.push_back(Cross(point - Position(), force));
}

void VirtualBody::AddTorque(Vector3 torque, ForceMode mode) {
    _torqueQueue.push_back(torque * Math::Deg2Rad * FactorOf(mode));
}

void VirtualBody::TickUpdate(float deltaTime) {
    if (deltaTime == 0) return;

    UpdateVelocity(deltaTime);
    UpdateAngularVelocity(deltaTime);
    Move(deltaTime);
    UpdateInformation();
}

void VirtualBody::WhenEnabled() {
    _localPosition = GetTransform()->Position();
    _localRotation = GetTransform()->Rotation();
    GameCore::Add(this);
}

void VirtualBody::WhenDisabled() {
    GameCore::Remove(this);
    ClearVelocity();
    ClearRotation();
}

void VirtualBody::UpdateVelocity(float deltaTime) {
    Accelerate(deltaTime);
    _velocity *= Kept(_drag, deltaTime);
}

void VirtualBody::UpdateAngularVelocity(float deltaTime) {
    for (const Vector3& torque : _torqueQueue) _angularVelocity += torque / _mass;
    ClearRotation();
    _angularVelocity *= Kept(_angularDrag, deltaTime);
}

void VirtualBody::Accelerate(float deltaTime, float maxForce) {
    for (const Vector3& force : _forceQueue) _velocity += ClampLength(force, maxForce) / _mass;
    ClearVelocity();
    _velocity += Physics::Gravity() * deltaTime;
}

void VirtualBody::Move(float deltaTime) {
    _localRotation = Normalized(Euler(_angularVelocity * deltaTime * Math::Rad2Deg) * _localRotation);
    _localPosition += _velocity * deltaTime;
    SyncPositionAndRotation();
}

void VirtualBody::SyncPositionAndRotation() {
    GetTransform()->SetLocalPosition(_localPosition);
    GetTransform()->SetLocalRotation(_localRotation);
}

float VirtualBody::FactorOf(ForceMode mode) const {
    switch (mode) {
        case ForceMode::Force: return Time::Delta();
        case ForceMode::Impulse: return 1;
        case ForceMode::VelocityChange: return _mass;
        case ForceMode::Acceleration: return _mass * Time::Delta();
    }
    throw RangeError("forceMode");
}

}  // namespace race
