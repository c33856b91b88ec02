#pragma once

#include <vector>

#include "engine/audio/audio_source.h"
#include "engine/math/curve.h"
#include "race/layer.h"

namespace race {

/// A gear, as far as the ear can tell.
struct SpeedPhase {
    DESCRIBED(SpeedPhase);

    float SpeedRatio = 0;  ///< Where it begins, as a share of the car's top speed.
    float RpmRatio = 1;    ///< The share of the rpm limit that it reaches where the next begins.
    Curve RpmSoundEasing;  ///< Scales the rpm over the first `EaseDuration` seconds.
    float EaseDuration = 0;
    Weak<AudioClip> EnterSound;
};

/// Shifts through the phases, one step an update. The last phase only marks the top of the one before it.
struct SpeedPhaseController {
    DESCRIBED(SpeedPhaseController);

    /// `speedRatio` is the speed as a share of the top speed. Returns the sound of a shift up, if there is one to play.
    Weak<AudioClip> Update(float speedRatio, float dt);
    /// As a share of the limit.
    float Rpm(float speedRatio) const;
    float TopOfFirstPhase() const { return _speedPhase.at(1).SpeedRatio; }

    std::vector<SpeedPhase> _speedPhase;  ///< At least two, by rising speed.

private:
    std::size_t _currentPhase = 0;
    float _easeTimer = 0;
    bool _hasReachedTop = false;
};

}  // namespace race
