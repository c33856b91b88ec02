#pragma once

#include <vector>

#include "common/loops/game_loop.h"
#include "engine/audio/audio_source.h"
#include "engine/effects/particle_system.h"
#include "race/effects/base_car_effect.h"
#include "race/effects/wheels/wheel_effect.h"
#include "race/layer.h"
#include "race/vehicle/car_events.h"
#include "race/vehicle/driving/drift.h"

namespace race {

/// Skid marks, tyre smoke and their sound, while the car drifts or something forces it to skid.
class DriftEffect : public BaseCarEffect, public INode {
public:
    DESCRIBED(DriftEffect);

    bool IsSkidding() const { return _isSkidding; }
    /// So that no mark is drawn across a jump.
    void HandleBlink();
    /// Moves the marks and the smoke to the wheels that are on the ground.
    void OnSkidding();
    void Process(float dt) override;

private:
    struct Tyre {
        Weak<WheelEffect> Wheel;
        Weak<ParticleSystem> Smoke;
        Weak<Skid> Mark;
    };

    void WhenEnabled() override;
    void WhenStarted() override;
    void WhenDisabled() override;
    void Listen(CarEvents& car) override;
    void OnPlayVFX(bool isPlay);
    void StartSkidding();
    void StopSkidding();
    void SetEffectPosition(Tyre& tyre) const;

    Weak<AudioSource> _audioSource;
    Weak<Skid> _skidPrefab;
    Weak<Drift> _drift;
    std::vector<Tyre> _tyres;
    bool _isSkidding = false;
    bool _autoSkid = true;  ///< False while the skid is forced.
};

}  // namespace race
