#pragma once

#include <optional>

#include "engine/scene/transform.h"

namespace engine {

class BodyMirror;

enum class ForceMode {
    Force = 0,           ///< Acts for the length of the next step, against the mass.
    Impulse = 1,         ///< Acts at once, against the mass.
    VelocityChange = 2,  ///< Acts at once, whatever the mass.
    Acceleration = 5,    ///< Acts for the length of the next step, whatever the mass.
};
DESCRIBED_ENUM(ForceMode);

/// What a body may not do: move along world axes, or turn about its own. Content writes a list of these names.
enum class BodyConstraints {
    None = 0,
    FreezePositionX = 2,
    FreezePositionY = 4,
    FreezePositionZ = 8,
    FreezeRotationX = 16,
    FreezeRotationY = 32,
    FreezeRotationZ = 64,
    FreezePosition = 14,
    FreezeRotation = 112,
    FreezeAll = 126,
};
DESCRIBED_ENUM(BodyConstraints);

constexpr BodyConstraints operator|(BodyConstraints a, BodyConstraints b) {
    return static_cast<BodyConstraints>(static_cast<int>(a) | static_cast<int>(b));
}

/// Moves its object, and the colliders on and below it, by the laws of motion; a kinematic one is moved only by its
/// transform, and pushes others aside. The transform is the body's pose: writing it between steps teleports the body
/// and keeps its velocity. Bodies never sleep. Angular quantities are in radians. What is not finite is ignored.
class Rigidbody : public Component {
public:
    DESCRIBED(Rigidbody);

    bool IsKinematic() const { return _kinematic; }
    /// Becoming kinematic brings the body to rest.
    void SetKinematic(bool kinematic);
    float Mass() const { return _mass; }
    void SetMass(float mass);
    BodyConstraints Constraints() const { return _constraints; }
    void SetConstraints(BodyConstraints constraints);

    /// In the object's own axes, unscaled. Until it is set, it is the middle of the solid colliders.
    Vector3 CenterOfMass() const;
    void SetCenterOfMass(Vector3 center);
    Vector3 WorldCenterOfMass() const { return Position() + Rotation() * CenterOfMass(); }
    /// About its own axes, as if it were dynamic and free to turn.
    Vector3 InertiaTensor() const;

    Vector3 Position() const { return GetTransform()->Position(); }
    Quaternion Rotation() const { return GetTransform()->Rotation(); }
    void SetPosition(Vector3 position);
    void SetRotation(Quaternion rotation) { GetTransform()->SetRotation(rotation); }

    /// Forces show in these only after the next step.
    Vector3 Velocity() const { return _velocity; }
    Vector3 AngularVelocity() const { return _angularVelocity; }
    void SetVelocity(Vector3 velocity);
    void SetAngularVelocity(Vector3 angularVelocity);
    Vector3 VelocityAt(Vector3 worldPoint) const;

    // These add up until the next step. A kinematic or inactive body ignores them.
    void AddForce(Vector3 force, ForceMode mode = ForceMode::Force);
    void AddRelativeForce(Vector3 force, ForceMode mode = ForceMode::Force) { AddForce(Rotation() * force, mode); }
    void AddForceAtPosition(Vector3 force, Vector3 worldPoint, ForceMode mode = ForceMode::Force);
    void AddTorque(Vector3 torque, ForceMode mode = ForceMode::Force);
    void AddRelativeTorque(Vector3 torque, ForceMode mode = ForceMode::Force) { AddTorque(Rotation() * torque, mode); }
    /// Away from `center`, fading to nothing at `radius` (0: no fading). `upwards` lowers the centre for the direction
    /// only, which throws things up.
    void AddExplosionForce(float strength, Vector3 center, float radius, float upwards = 0,
                           ForceMode mode = ForceMode::Force);

    bool UseGravity = true;
    float Drag = 0;  ///< The share of the velocity that is lost in a second.
    float AngularDrag = 0.05f;
    float MaxAngularVelocity = 7;

private:
    friend class BodyMirror;
    friend class PhysicsWorld;

    /// What has been asked for since the last step, by `ForceMode`.
    struct Push {
        void Add(Vector3 amount, ForceMode mode);

        Vector3 Force;
        Vector3 Impulse;
        Vector3 VelocityChange;
        Vector3 Acceleration;
    };

    void WhenEnabled() final;
    void WhenDisabled() final;
    void WhenReparented() final { Rebuild(); }
    void Rebuild();
    bool Accepts(Vector3 push) const;

    bool _kinematic = false;
    bool _continuous = false;  ///< Sweeps its way, so that it does not pass through thin walls at speed.
    float _mass = 1;
    std::optional<Vector3> _centerOfMass;
    BodyConstraints _constraints = BodyConstraints::None;

    Vector3 _velocity;
    Vector3 _angularVelocity;
    Push _linear;
    Push _angular;
    BodyMirror* _mirror = nullptr;  ///< The world's, while this runs.
};

}  // namespace engine
