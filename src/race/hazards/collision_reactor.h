#pragma once

#include <vector>

#include "engine/core/event.h"
#include "engine/math/rotation.h"
#include "race/basics/interactable_entity.h"
#include "race/hazards/obstacle_shove.h"

namespace engine {
class AudioClip;
}

namespace race {

/// Scenery that reacts to a car's touch, and to a blast. Its colliders are on the obstacle layer.
class CollisionReactor : public InteractableEntity, public IRocketTarget {
public:
    DESCRIBED(CollisionReactor);

    using InteractableEntity::Interact;
    void Interact(Weak<Transform> /*host*/) override {}

protected:
    void WhenCreated() override;
    /// Plays one of the sounds and raises the event; without sounds it does neither.
    void HandleInteract(Weak<BaseCarController> vehicle) override;

    float _slowDuration = 1;  ///< Of the acceleration lock after a hard hit.

private:
    std::vector<Weak<AudioClip>> collisionSounds;
    Event<> onCollisionEvent;
};

/// A reactor that takes speed from the car: all of it above the base speed, and a share of the rest.
class SlowingReactor : public CollisionReactor {
public:
    DESCRIBED(SlowingReactor);

    float SlowPercent;  ///< Each hit starts from what the last one worked out.

protected:
    SlowingReactor(float slowPercent, float slowValue) : SlowPercent(slowPercent), _slowValue(slowValue) {}

    /// Cuts the speed at once, and locks the acceleration.
    void SlowHard(Weak<BaseCarController> vehicle);
    /// Takes the speed away over half a second, and then spares the car for a while.
    void SlowSoftly(Weak<BaseCarController> vehicle);

private:
    void WorkOutSlow(const BaseCarController& vehicle, float resetAt);

    float _slowValue;  ///< What a small `SlowPercent` goes back to.
};

/// A solid piece that stays where it is, and slows and pushes the car.
class KinematicCollisionReactor : public SlowingReactor, protected ObstacleShove {
public:
    DESCRIBED(KinematicCollisionReactor);

    explicit KinematicCollisionReactor(float slowPercent = 0.25f) : SlowingReactor(slowPercent, 0.3f) {}

protected:
    void HandleInteract(Weak<BaseCarController> vehicle) override;
};

/// A prop that does the same, and slides away. Rockets without a car to chase fly at it.
class DynamicCollisionReactor : public KinematicCollisionReactor {
public:
    DESCRIBED(DynamicCollisionReactor);

    DynamicCollisionReactor() : KinematicCollisionReactor(0.15f) {}

    using CollisionReactor::Interact;
    void Interact(Weak<Transform> host) override;
    /// Along the level part of the direction.
    void Move(Vector3 offsetUnit);

private:
    void HandleInteract(Weak<BaseCarController> vehicle) override;
    void Slide(Vector3 direction);

    float _duration = 0.3f;
    float _pushBackDistance = 5;
};

/// A patch that slows a car gently.
class SlowDownCollisionReactor : public SlowingReactor {
public:
    DESCRIBED(SlowDownCollisionReactor);

    SlowDownCollisionReactor() : SlowingReactor(0.05f, 0.1f) {}

private:
    void WhenStarted() override;
    void HandleInteract(Weak<BaseCarController> vehicle) override;

    bool _hideObject = false;  ///< Switches `_object` off `_time` seconds after the start.
    Weak<SceneObject> _object;
    float _time = 0;
};

}  // namespace race
