#pragma once

#include <vector>

#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "race/hazards/collision_reactor.h"

namespace race {

/// A light prop that a car or a blast knocks away, whole or in pieces, and that goes a while later.
class DecorationCollisionReactor : public SlowingReactor {
public:
    DESCRIBED(DecorationCollisionReactor);

    DecorationCollisionReactor() : SlowingReactor(0.05f, 0.1f) {}

    using CollisionReactor::Interact;
    void Interact(Weak<Transform> host) override { KnockAway(host->Position(), false); }

private:
    void WhenCreated() override;
    void EachPhysicsStep() override;
    void HandleInteract(Weak<BaseCarController> vehicle) override;

    void PreparePart(SceneObject& part);
    void KnockAway(Vector3 source, bool explodes);
    void Fling(Rigidbody& body, Vector3 impulse) const;
    Routine HideLater();

    Weak<Rigidbody> _rigidbody;  ///< Kinematic until it is hit.
    float _pushUpStrength = 5;
    float _pushBackStrength = 20;
    float _rotationStrength = 10;
    float timeToHide = 10;
    float randomAngle = 10;                       ///< By which each flight may stray to either side.
    std::vector<Weak<Transform>> childParts;      ///< Empty for one that flies whole.
    std::vector<Weak<Transform>> ThingsToAttach;  ///< They ride on with the car.

    // With this the pieces fall by a gravity of their own, and a car scatters them like an explosion.
    bool _customGravity = false;
    float _gravity = 9.81f;
    Weak<PhysicsMaterial> _physicMaterial;
    Vector2 _dragRange{3, 5};
    Vector2 _angularDragRange{0, 1};

    std::vector<Weak<Rigidbody>> _childRigidBodies;
    std::vector<Weak<Collider>> _childColliders;
    std::vector<Weak<DecorationCollisionReactor>> _childCollisionReactors;
};

/// A part that falls off when a car touches it, and goes a little later.
class RigidbodyDetachReactor : public Component, public IInteractable {
public:
    DESCRIBED(RigidbodyDetachReactor);

    void Interact(Weak<BaseCarController> vehicle) override;

private:
    void WhenStarted() override { _rigidbody->SetKinematic(true); }

    float _disableAfterSeconds = 2;
    Weak<Rigidbody> _rigidbody;
    bool _isDetached = false;
};

/// Lets an event take its object off its parent.
class GeneralObjectHandler : public Component {
public:
    DESCRIBED(GeneralObjectHandler);

    void SetParentNull() { GetObject()->SetParent(nullptr); }
};

}  // namespace race
