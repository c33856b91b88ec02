#pragma once

#include <vector>

#include "common/stats/stat_fields.h"
#include "race/vehicle/body/virtual_body.h"

namespace race {

void GripSideways(Rigidbody& body, float drag, float deltaTime);

class SteerSupport;
class VirtualWheel;

/// The body of a race car. The engine's rigid body does the moving; each tick this adds the wheels' springs, the help
/// with lanes and the sideways grip. A force that is not finite is logged and has no effect.
class PhysicBody : public VirtualBody {
public:
    DESCRIBED(PhysicBody);

    static bool CheckInfinity(Vector3 vector) { return !std::isfinite(vector.x + vector.y + vector.z); }

    Vector3 Position() const override { return _rb->Position(); }
    Quaternion Rotation() const override { return _rb->Rotation(); }
    void SetPosition(Vector3 position) override { _rb->SetPosition(position); }
    void SetRotation(Quaternion rotation) override { _rb->SetRotation(rotation); }
    Vector3 Velocity() const override { return _rb->Velocity(); }
    void SetVelocity(Vector3 velocity) override { _rb->SetVelocity(velocity); }
    Vector3 AngularVelocity() const override { return _rb->AngularVelocity(); }
    void SetAngularVelocity(Vector3 angularVelocity) override { _rb->SetAngularVelocity(angularVelocity); }
    float Mass() const override { return _rb->Mass(); }
    void SetMass(float mass) override { _rb->SetMass(mass); }
    BodyConstraints Constraints() const override { return _rb->Constraints(); }
    void SetConstraints(BodyConstraints constraints) override { _rb->SetConstraints(constraints); }

    void AddForce(Vector3 force, ForceMode mode = ForceMode::Force) override;
    void AddForceAtPosition(Vector3 force, Vector3 point, ForceMode mode = ForceMode::Force) override;
    void AddTorque(Vector3 torque, ForceMode mode = ForceMode::Force) override;

    Weak<Rigidbody> GetRigidbody() const { return _rb; }
    /// How quickly the car stops sliding sideways, per second.
    ModifiableStat<float>& SidewaysDrag() { return _sidewaysDrag; }
    /// Whether any wheel touches.
    bool IsOnGround() const;

    void TickUpdate(float deltaTime) override;

    bool OnGround = false;  ///< As of the last tick.

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    Weak<Rigidbody> _rb;
    Weak<SteerSupport> _steerSupport;
    std::vector<Weak<VirtualWheel>> _wheels;
    ModifiableStat<float> _sidewaysDrag{15};
};

}  // namespace race
