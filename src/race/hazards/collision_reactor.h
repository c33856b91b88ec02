#pragma once

#include "engine/core/event.h"
#include "engine/math/rotation.h"
#include "race/hazards/interactable_entity.h"
#include "race/items/weapons/rocket_target.h"

namespace race {

/// Scenery that reacts to a car's touch, and to a blast. Its colliders are on the obstacle layer.
class CollisionReactor : public InteractableEntity, public IRocketTarget {
public:
    DESCRIBED(CollisionReactor);

    using InteractableEntity::Interact;
    void Interact(Weak<Transform> /*host*/) override {}

protected:
    void HandleInteract(Weak<BaseCarController> /*vehicle*/) override { onCollisionEvent.Raise(); }

    float _slowDuration = 1;  ///< Of the acceleration lock after a hard hit.

private:
    Event<> onCollisionEvent;
};

/// A prop that slides away when it is hit, and slows and pushes the car. Rockets without a car to chase fly at it.
class DynamicCollisionReactor : public CollisionReactor {
public:
    DESCRIBED(DynamicCollisionReactor);

    using CollisionReactor::Interact;
    void Interact(Weak<Transform> host) override;
    /// Along the level part of the direction.
    void Move(Vector3 offsetUnit);

    float SlowPercent = 0.15f;  ///< Each hit starts from what the last one worked out.

private:
    void HandleInteract(Weak<BaseCarController> vehicle) override;
    void Slide(Vector3 direction);
    void Slow(Weak<BaseCarController> vehicle);

    bool _overrideDirection = false;  ///< Otherwise the car is pushed towards the centre line.
    Quaternion _pushDirection;
    float _forceBias = 50;
    float _duration = 0.3f;
    float _pushBackDistance = 5;
    float _scale = 0.2f;
    float _slowValue = 0.3f;
};

}  // namespace race
