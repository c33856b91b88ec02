#pragma once

#include "common/loops/game_loop.h"
#include "engine/core/asset.h"
#include "engine/effects/particle_system.h"
#include "engine/scene/component.h"
#include "race/effects/base_car_effect.h"
#include "race/layer.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/car_events.h"

namespace race {

/// When the streaks of speed show, and how densely. A percentage is the speed as a share of the car's base maximum.
class SpeedEffectConfig : public Asset {
public:
    DESCRIBED(SpeedEffectConfig);

    float playSpeedPercentage = 1;
    Vector2 speedTrailDensity;  ///< Particles a second, at the percentage above and at the one below.
    float maxSpeedTrailPercentage = 1;
    Vector2 speedLightDensity;
    float maxSpeedLightPercentage = 1;
};

/// Streaks of air around a fast car, aimed along the track. Only the player's start by themselves.
class SpeedTrailBySpeed : public BaseCarEffect, public INode {
public:
    DESCRIBED(SpeedTrailBySpeed);

    void TryPlay();
    /// Spares the player's car while it is fast.
    void TryStop();
    void Play();
    void Stop();
    void Process(float dt) override;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void Listen(CarEvents& car) override { On(car.OnForceStopNitroVFX, &SpeedTrailBySpeed::TryStop); }
    void AimAlongTrack();

    Weak<ParticleSystem> _particleSystem;
    Weak<SpeedEffectConfig> _config;
    bool _isRunEffectByUpdate = false;
    bool _isPlayEffect = false;
};

/// Asks for the screen's speed lines while the player's car is fast, and sets their density.
class SpeedLineController : public Component {
public:
    DESCRIBED(SpeedLineController);

    /// It is switched off until then.
    void LoadControllerPlayer();

private:
    void WhenCreated() override { SetEnabled(false); }
    void EachFrame() override;

    Weak<ParticleSystem> _particleSystem;
    Weak<SpeedEffectConfig> _config;
    Weak<BaseCarController> _controller;
};

}  // namespace race
