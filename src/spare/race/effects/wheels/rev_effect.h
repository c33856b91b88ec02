#pragma once

#include <array>

#include "engine/effects/particle_system.h"
#include "engine/scene/component.h"
#include "race/layer.h"
#include "race/vehicle/rev/rev.h"

namespace race {

/// Plays two puffs of smoke while the engine is revved, and switches itself off at the start.
class RevEffect : public Component {
public:
    DESCRIBED(RevEffect);

    void Disable() { SetEnabled(false); }

private:
    void WhenEnabled() override { _rev->OnApply += Bind(this, &RevEffect::Disable); }
    void WhenStarted() override;
    void EachFrame() override { SetSmoking(_rev->IsRevving); }
    void WhenDisabled() override;
    void SetSmoking(bool isSmoking);

    Weak<Rev> _rev;
    Weak<ParticleSystem> _smokePrefab;  ///< A loop.
    std::array<Weak<ParticleSystem>, 2> _smokeParticles;
};

}  // namespace race
