#pragma once

#include <vector>

#include "engine/animation/animator.h"
#include "engine/audio/audio_source.h"
#include "engine/effects/particle_system.h"
#include "race/layer.h"

namespace race {

/// The arch that the tutorial's rocket brings down.
class StoneArch : public Component {
public:
    DESCRIBED(StoneArch);

    /// What the rocket aims at.
    Weak<Transform> TargetPoint() const { return _targetPoint; }
    void Explosion();
    void PlayRocketExpVfx();
    /// For the collapse's animation to call.
    void PlayRockExplosionVfx() { StartRoutine(PlaySmokes()); }

private:
    Routine PlaySmokes();

    Weak<Transform> _targetPoint;
    Weak<Animator> _animator;  ///< Disabled until the collapse.
    Weak<ParticleSystem> _rocketExplosionVfx;
    std::vector<Weak<ParticleSystem>> _rockExplosionSmokes;
    Weak<AudioSource> _stoneArchSound;
};

}  // namespace race
