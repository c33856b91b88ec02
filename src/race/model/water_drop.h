#pragma once

#include "engine/core/event.h"
#include "engine/effects/particle_system.h"
#include "race/layer.h"

namespace race {

/// A drop of water in the menu's scenery: it falls, splashes and leaves a puddle. It plays when it starts.
class PlayVFXWaterDrop : public Component {
public:
    DESCRIBED(PlayVFXWaterDrop);

    /// Does nothing until the last drop has made its puddle, or while the speed is not above 0.
    void PlayWaterVFX();
    /// Counts from the next drop.
    void SetSpeedWaterDrop(float speed) { _speedWaterDrop = speed; }

private:
    void WhenStarted() override { PlayWaterVFX(); }
    Routine Fall(float seconds);
    Routine PlayAgain();

    Weak<SceneObject> _vfxWaterDrop;
    float _speedWaterDrop = 1;  ///< Drops a second.
    Event<> _playVfxWaterDrop;
    Weak<ParticleSystem> _watersPlashStart;
    Weak<ParticleSystem> _waterSplashEnd;
    Weak<ParticleSystem> _waterPuddle;
    bool _loopVFX = false;
    RoutineHandle _fall;
    bool _hasPuddle = false;
};

}  // namespace race
