#pragma once

#include "engine/scene/component.h"
#include "race/layer.h"

namespace engine {
class ParticleSystem;
}

namespace race {

/// A sheet of ice that shakes, sprays snow and breaks, each time it is switched on.
class VFX_IcePiece : public Component {
public:
    DESCRIBED(VFX_IcePiece);

    void Play();
    /// Swaps the whole ice for the broken, once for each switching on.
    void Break();

    Weak<ParticleSystem> VFX_IceShake;
    Weak<ParticleSystem> VFX_TuyetToeLen;  ///< The spray of snow.
    Weak<ParticleSystem> VFX_RoadBreak;
    Weak<SceneObject> iceDeffault;  ///< The whole ice.
    Weak<SceneObject> iceCell;      ///< The broken ice.
    Event<> OnPlay;
    Event<> OnPlayIceCell;
    bool canBreak = false;

private:
    void WhenEnabled() override;
    Routine PlayLater(Weak<ParticleSystem> effect, float seconds);
    Routine BreakLater();
};

}  // namespace race
