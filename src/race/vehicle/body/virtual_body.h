#pragma once

#include "engine/math/rotation.h"
#include "engine/physics/rigidbody.h"
#include "race/loop/game_core.h"

namespace race {

/// What everything that moves a car goes through, and a small integrator of its own: forces add up until the next tick,
/// which applies them with gravity and drag. Race cars have a `PhysicBody`, which leaves that to the engine.
class VirtualBody : public Component, public ICore {
public:
    DESCRIBED(VirtualBody);

    virtual Vector3 Position() const { return _localPosition; }
    virtual Quaternion Rotation() const { return _localRotation; }
    virtual void SetPosition(Vector3 position);
    virtual void SetRotation(Quaternion rotation);
    virtual Vector3 Velocity() const { return _velocity; }
    virtual void SetVelocity(Vector3 velocity) { _velocity = velocity; }
    /// Radians a second.
    virtual Vector3 AngularVelocity() const { return _angularVelocity; }
    virtual void SetAngularVelocity(Vector3 angularVelocity) { _angularVelocity = angularVelocity; }
    virtual float Mass() const { return _mass; }
    virtual void SetMass(float mass) { _mass = mass; }
    /// Only kept, not obeyed, by the integrator here.
    virtual BodyConstraints Constraints() const { return _constraints; }
    virtual void SetConstraints(BodyConstraints constraints) { _constraints = constraints; }
    /// As of the last tick.
    float Speed() const { return _speed; }

    /// Dropped while the time scale is 0. The lasting modes act for the length of the frame.
    virtual void AddForce(Vector3 force, ForceMode mode = ForceMode::Force);
    void AddRelativeForce(Vector3 force, ForceMode mode = ForceMode::Force) { AddForce(Rotation() * force, mode); }
    virtual void AddForceAtPosition(Vector3 force, Vector3 point, ForceMode mode = ForceMode::Force);
    /// In degrees here, but in radians for a `PhysicBody`.
    virtual void AddTorque(Vector3 torque, ForceMode mode = ForceMode::Force);
    void AddRelativeTorque(Vector3 torque, ForceMode mode = ForceMode::Force) { AddTorque(Rotation() * torque, mode); }
    // These forget the forces and the torques that are waiting for the next tick.
    void ClearVelocity() { _forceQueue.clear(); }
    void ClearRotation() { _torqueQueue.clear(); }

    void Translate(Vector3 offset) { SetPosition(Position() + offset); }
    /// Degrees about the body's own axes.
    void Rotate(Vector3 euler) { SetRotation(Rotation() * Euler(euler)); }

    Vector3 TransformPoint(Vector3 local) const { return Rotation() * local + Position(); }
    Vector3 TransformVector(Vector3 local) const { return Rotation() * local; }
    Vector3 InverseTransformPoint(Vector3 world) const { return Inverse(Rotation()) * (world - Position()); }
    Vector3 InverseTransformVector(Vector3 world) const { return Inverse(Rotation()) * world; }

    void TickUpdate(float deltaTime) override;

protected:
    /// What is left of a velocity after a step with that drag.
    static float Kept(float drag, float deltaTime) { return 1 - Math::Clamp01(drag * deltaTime); }

    void WhenEnabled() override;
    void WhenDisabled() override;

    virtual void UpdateVelocity(float deltaTime);
    void UpdateAngularVelocity(float deltaTime);
    /// Applies the waiting forces, each shortened to `maxForce`, and gravity.
    void Accelerate(float deltaTime, float maxForce = Math::Infinity);
    /// Turns and moves by the velocities.
    void Move(float deltaTime);
    void SyncPositionAndRotation();
    void UpdateInformation() { _speed = Length(Velocity()); }

    float _drag = 0.1f;
    Vector3 _velocity;

private:
    float FactorOf(ForceMode mode) const;

    float _angularDrag = 0;
    float _mass = 1;
    Vector3 _angularVelocity;
    Vector3 _localPosition;
    Quaternion _localRotation;
    BodyConstraints _constraints = BodyConstraints::None;
    float _speed = 0;
    std::vector<Vector3> _forceQueue;
    std::vector<Vector3> _torqueQueue;
};

}  // namespace race
