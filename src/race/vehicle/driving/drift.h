#pragma once

#include <cmath>

#include "engine/math/scalar.h"
#include "race/vehicle/base_car_controller.h"

namespace engine {
class Animator;
}

namespace race {

/// Smooths the car's steering into the model's drift animation, and tells whether that counts as drifting.
class Drift : public Component, public ICore {
public:
    DESCRIBED(Drift);

    /// For the tutorial.
    void SetSensitiveDrift(bool isSensitive) { DriftThreshold = isSensitive ? 0.15f : _driftThreshold; }
    void TickUpdate(float dt) override;
    /// From 0, where drifting begins, to 1.
    float Slip() const { return Math::InverseLerp(DriftThreshold, 1, std::abs(_steer)); }

    bool IsDrifting = false;
    float DriftThreshold = 0;

private:
    void WhenEnabled() override { GameCore::Add(this); }
    void WhenStarted() override;
    void WhenDisabled() override { GameCore::Remove(this); }

    Weak<BaseCarController> _controller;
    float _driftLerpParam = 5;
    float _driftThreshold = 0.25f;
    Weak<Animator> _animator;
    float _steer = 0;
};

}  // namespace race
