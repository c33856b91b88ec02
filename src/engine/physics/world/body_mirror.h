#pragma once

#include <vector>

#include "engine/physics/rigidbody.h"
#include "engine/physics/world/collider_mirror.h"

namespace engine {

/// What the physics world knows of a running body. The component holds the truth between steps; this hands it to
/// Bullet before a step and back after.
class BodyMirror : public Tracked {
public:
    BodyMirror(Rigidbody& source, btDynamicsWorld& world);
    ~BodyMirror() override;

    void Attach(ColliderMirror& collider);
    void Detach(ColliderMirror& collider);
    /// Leaves Bullet's world, which also forgets its contacts, until the next `Rebuild`.
    void Withdraw();
    void Rebuild();
    bool IsStale() const { return !_body.isInWorld(); }

    void BeforeStep(float seconds, Vector3 gravity);
    void AfterStep();

    Weak<Rigidbody> Source() const { return &_source; }
    btRigidBody& Body() { return _body; }
    Vector3 CenterOfMass() const { return _centerOfMass; }
    Vector3 Inertia() const;
    Vector3 VelocityBeforeStep() const { return _velocityBeforeStep; }
    /// How many objects lie above it. Poses are written back from the top down.
    int Depth() const { return _depth; }
    /// Changes with each `Rebuild`.
    int Generation() const { return _generation; }
    const std::vector<ColliderMirror*>& Colliders() const { return _colliders; }

private:
    btTransform PoseOfTransform() const;
    btTransform PlaceOf(const ColliderMirror& collider) const;
    void RebuildShape();
    void RebuildMass();
    void MoveKinematically(float seconds);
    void Accelerate(float seconds, Vector3 gravity);

    Rigidbody& _source;
    Transform& _transform;
    btDynamicsWorld& _world;
    btCompoundShape _shape{false};
    btRigidBody _body{0, nullptr, &_shape};
    std::vector<ColliderMirror*> _colliders;
    Vector3 _centerOfMass;
    Vector3 _velocityBeforeStep;
    Vector3 _freeRotation;  ///< 1 for each own axis that it may turn about, else 0.
    std::uint32_t _writtenVersion = 0;
    int _depth = 0;
    int _generation = 0;
};

}  // namespace engine
