/*
 * Polls the engine's revving each frame to run its smoke, until the rev is applied and the effect
 * disables itself.
 */
#include "spare/race/effects/wheels/rev_effect.h"

#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"

namespace race {

DESCRIBE(RevEffect, FIELD(_rev), FIELD(_smokePrefab));

void RevEffect::WhenStarted() {
    for (auto& smoke : _smokeParticles) smoke = Instantiate(_smokePrefab, this);
}

void RevEffect::WhenDisabled() {
    if (_rev) _rev->OnApply -= Bind(this, &RevEffect::Disable);
    SetSmoking(false);
}

void RevEffect::SetSmoking(bool isSmoking) {
    for (const auto& smoke : _smokeParticles) {
        // Disabling before the start finds no puffs yet.
        if (smoke) isSmoking ? smoke->Play() : smoke->Stop();
    }
}

}  // namespace race
