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
    void SetSpeedWaterDrop(float speed) { speedWaterDrop = speed; }

private:
    void WhenStarted() override { PlayWaterVFX(); }
    Routine Fall(float seconds);
    Routine PlayAgain();

    Weak<SceneObject> vfxWaterDrop;
    float speedWaterDrop = 1;  ///< Drops a second.
    Event<> playVfxWaterDrop;
    Weak<ParticleSystem> watersPlashStart;
    Weak<ParticleSystem> waterSplashEnd;
    Weak<ParticleSystem> waterPuddle;
    bool loopVFX = false;
    RoutineHandle _fall;
    bool DonePuddle = false;
};

}  // namespace race
