#pragma once

#include <span>

#include "common/loops/discrete_updater.h"
#include "common/loops/game_loop.h"
#include "engine/effects/particle_system.h"
#include "engine/scene/component.h"
#include "race/layer.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

/// Steers the particles of a car's tyre smoke, which must be in local space: behind the car, up, and fanned out.
class DriftSmoke : public Component, public INode {
public:
    DESCRIBED(DriftSmoke);

    void Process(float dt) override;

protected:
    float _gravityScale = 10;   ///< It rises at this many times 9.8 m/s.
    float _randomStrength = 0;  ///< The speed at which it fans out.

private:
    void WhenEnabled() override { DiscreteUpdater::AddEven(this); }
    void WhenStarted() override;
    void WhenDisabled() override { DiscreteUpdater::RemoveEven(this); }
    void Steer(std::span<Particle> particles) const;

    Weak<ParticleSystem> _particleSystem;
    Vector2 _speedRange;  ///< Its speed backwards, at a standstill and at the car's base maximum.
    Weak<BaseCarController> _controller;
    Vector3 _previousPosition;
    Vector3 _localVelocity;
};

/// The same for thick smoke, steered in every frame.
class DriftSmokeOpaque : public DriftSmoke {
public:
    DESCRIBED(DriftSmokeOpaque);
    DriftSmokeOpaque();

private:
    void WhenEnabled() override { GameLoop::Add(this); }
    void WhenDisabled() override { GameLoop::Remove(this); }
};

}  // namespace race
