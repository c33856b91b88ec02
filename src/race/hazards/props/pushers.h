#pragma once

#include "engine/physics/rigidbody.h"
#include "race/basics/interactable_entity.h"
#include "race/hazards/obstacle_shove.h"

namespace race {

/// Shoves a car aside and takes a fixed share of its speed, whatever the car.
class ObstaclePusher : public InteractableEntity, protected ObstacleShove {
public:
    DESCRIBED(ObstaclePusher);

    void Push(Weak<BaseCarController> vehicle);

    float SlowPercent = 0.25f;

private:
    void HandleInteract(Weak<BaseCarController> vehicle) override { Push(vehicle); }
};

/// Shoves a car to the side on which it came, the harder the faster it is.
class ObstaclePusher2Directions : public InteractableEntity {
public:
    DESCRIBED(ObstaclePusher2Directions);

private:
    void HandleInteract(Weak<BaseCarController> vehicle) override;

    Vector3 _handlePoint;  ///< In the pusher's own space; it parts the two sides.
    Quaternion _rightPushDirection;
    Quaternion _leftPushDirection;
    float _speedFactor = 20;
    float _projectedSpeedFactor = 20;
    float _forceBias = 20;
};

/// Sets a car's speed along the track, and leaves the rest of its motion alone.
class ObstacleSetRaceSpeed : public Component, public IInteractable {
public:
    DESCRIBED(ObstacleSetRaceSpeed);

    void Interact(Weak<BaseCarController> vehicle) override;

private:
    float _speed = 0;
};

/// Takes a share of a car's speed at each contact, of which one touch may have several.
class ObstacleSlow : public Component, public IInteractable {
public:
    DESCRIBED(ObstacleSlow);

    void Interact(Weak<BaseCarController> vehicle) override;

private:
    float _speedReduction = 0.5f;
};

/// A loose object that takes a car's velocity as an impulse.
class PushableObject : public InteractableEntity {
public:
    DESCRIBED(PushableObject);

private:
    void HandleInteract(Weak<BaseCarController> vehicle) override;

    Weak<Rigidbody> _rb;
};

}  // namespace race
