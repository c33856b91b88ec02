#pragma once

#include "race/vehicle/base_car_controller.h"

namespace race {

/// Moves a car's colliders to another layer, or lets them through the road, when the car's events ask for it.
class CarPhysicsController : public Component {
public:
    DESCRIBED(CarPhysicsController);

    /// Each effect that sets a mode resets it in the end. The colliders get their own layers back after the last.
    void SetPhysicMode(int layerId);
    /// Its own object gets its layer back only if one of the colliders is on it.
    void ResetPhysicMode();
    void ExcludeGroundLayer(bool isExclude);

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;

    Weak<BaseCarController> _controller;
    std::vector<Weak<Collider>> _colliders;
    std::vector<int> _colliderLayers;
    int _modesAskedFor = 0;
};

/// Lets ghosts and flickering cars pass through other cars and obstacles.
class CarLayerRules : public Component {
public:
    DESCRIBED(CarLayerRules);

private:
    void WhenCreated() override;
};

}  // namespace race
