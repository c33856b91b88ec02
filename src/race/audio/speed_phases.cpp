/*
 * Turns a speed ratio into a gear-like phase and an rpm share. `Update` moves at most one phase a
 * call and restarts the ease timer at each shift; `Rpm` only reads that state.
 */
#include "race/audio/speed_phases.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE(SpeedPhase, FIELD(SpeedRatio), FIELD(RpmRatio), FIELD(RpmSoundEasing), FIELD(EaseDuration),
         FIELD(EnterSound).Optional());
DESCRIBE(SpeedPhaseController, FIELD(_speedPhase));

Weak<AudioClip> SpeedPhaseController::Update(float speedRatio, float dt) {
    const SpeedPhase& next = _speedPhase.at(_currentPhase + 1);
    const auto phaseBefore = _currentPhase;
    Weak<AudioClip> sound;
    if (speedRatio >= next.SpeedRatio) {
        const bool isTop = &next == &_speedPhase.back();
        // The last phase is never entered, so a car at top speed lands here at every update. The
        // flag lets that sound through once.
        if (!isTop || !std::exchange(_hasReachedTop, true)) sound = next.EnterSound;
        if (!isTop) ++_currentPhase;
    } else if (_currentPhase > 0 && speedRatio <= _speedPhase[_currentPhase].SpeedRatio) {
        --_currentPhase;
    }
    _easeTimer = (_currentPhase == phaseBefore ? _easeTimer : 0) + dt;
    return sound;
}

float SpeedPhaseController::Rpm(float speedRatio) const {
    const SpeedPhase& phase = _speedPhase.at(_currentPhase);
    const float ease =
        phase.EaseDuration > 0 ? phase.RpmSoundEasing.Evaluate(std::min(_easeTimer / phase.EaseDuration, 1.0f)) : 1;
    // With an ease of 1, an `RpmRatio` of 0.9 and the next phase at 0.5, a speed ratio of 0.25
    // gives 0.45.
    return ease * phase.RpmRatio * speedRatio / _speedPhase.at(_currentPhase + 1).SpeedRatio;
}

}  // namespace race
