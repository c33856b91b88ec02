#pragma once

#include <vector>

#include "engine/audio/audio_clip.h"
#include "engine/effects/particle_system.h"
#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "engine/tasks/routine.h"
#include "race/layer.h"
#include "race/track/race_gate.h"

namespace race {

/// A launcher on each side of the road.
class FireWorkLine : public Component {
public:
    DESCRIBED(FireWorkLine);

    /// Puts the launchers that far to each side.
    void Setup(float distanceBetweenLauncher);
    void Fire();
    /// The second set, which is silent.
    void Fire2();
    // This line, and then the others one by one.
    void PlayAll() { StartRoutine(FireInTurn(&FireWorkLine::Fire)); }
    void PlayAll2() { StartRoutine(FireInTurn(&FireWorkLine::Fire2)); }
    void PlaySound();

private:
    Routine FireInTurn(void (FireWorkLine::*fire)());

    std::vector<Weak<AudioClip>> _audioClips;
    std::vector<Weak<ParticleSystem>> FireworksEffect, FireworksEffect2;
    std::vector<Weak<Transform>> _launchers;
    std::vector<Weak<FireWorkLine>> OtherFireWorkLines;
    float delayPerFireWork = 0.5f;
};

/// A row of fireworks along the road beyond a gate, which go off one line after another.
class GateFirework : public Component {
public:
    DESCRIBED(GateFirework);

    /// Does nothing while the last firing runs.
    void StartFire();
    /// Builds the row anew.
    void CreateFireWork();

private:
    void WhenStarted() override { CreateFireWork(); }
    Routine FirePerLine();

    int _numberOfLine = 7;
    float _distanceBetweenLines = 15;
    float _distanceBetweenLaunchers = 15;
    Weak<FireWorkLine> _fireworkLine;
    float _delayPerLine = 0.5f;  ///< Real seconds.
    Weak<RaceGate> _raceGate;
    float _collisionDistanceOffset =
        0;  ///< The row begins this much later, and the object stands this far before the gate.
    std::vector<Weak<FireWorkLine>> _fireworkList;
    RoutineHandle _firing;
};

}  // namespace race
