/*
 * Explosion enables the animator and plays the blast and its sound together; the smokes come
 * separately, from a coroutine that PlayRockExplosionVfx starts.
 */
#include "race/hazards/props/stone_arch.h"

#include "engine/core/describe.h"
#include "engine/scene/transform.h"
#include "engine/tasks/wait.h"

namespace race {

DESCRIBE(StoneArch, FIELD(_targetPoint), FIELD(_animator), FIELD(_rocketExplosionVfx), FIELD(_rockExplosionSmokes),
         FIELD(_stoneArchSound), METHOD(Explosion), METHOD(PlayRockExplosionVfx));

void StoneArch::Explosion() {
    _animator->SetEnabled(true);
    PlayRocketExpVfx();
    _stoneArchSound->Play();
}

void StoneArch::PlayRocketExpVfx() {
    // Moved before it plays, so that the blast starts at the target point.
    _rocketExplosionVfx->GetTransform()->SetPosition(_targetPoint->Position());
    _rocketExplosionVfx->Play();
}

Routine StoneArch::PlaySmokes() {
    constexpr float SecondsApart = 0.05f;
    for (const auto& smoke : _rockExplosionSmokes) {
        smoke->Play();
        // The third smoke starts about 0.1 s after the first.
        co_await WaitSeconds(SecondsApart);
    }
}

}  // namespace race
