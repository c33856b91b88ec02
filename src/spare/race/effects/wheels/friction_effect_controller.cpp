/*
 * Places a pooled spark effect at each contact of a collision while the body is fast enough.
 */
#include "spare/race/effects/wheels/friction_effect_controller.h"

#include "common/pools/pool.h"
#include "engine/core/describe.h"
#include "engine/math/rotation.h"

namespace race {

DESCRIBE(FrictionEffectController, FIELD(_sparkPrefab), FIELD(_rb));

void FrictionEffectController::WhileColliding(const Collision& collision) {
    constexpr float LeastSpeed = 5;
    if (Length(_rb->Velocity()) < LeastSpeed) return;
    for (const auto& contact : collision.Contacts) {
        const auto sparks = Pool::GetFromPool(_sparkPrefab);
        sparks->GetObject()->SetActive(true);
        // The sparks fly back against the motion, with the surface normal as up. The speed check
        // above keeps this direction from being zero.
        sparks->GetTransform()->SetPositionAndRotation(contact.Point, LookRotation(-_rb->Velocity(), contact.Normal));
        sparks->Play();
    }
}

}  // namespace race
