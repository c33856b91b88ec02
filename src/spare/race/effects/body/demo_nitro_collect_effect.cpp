/*
 * Triggers the nitro collection effect with a fixed amount of 30. The object must have a
 * NitroCollectEffect, which is used unchecked.
 */
#include "spare/race/effects/body/demo_nitro_collect_effect.h"

#include "engine/core/describe.h"
#include "race/effects/body/collect_effects.h"

namespace race {

DESCRIBE(DemoNitroCollectEffect, METHOD(ActiveNitroCollectEffect));

void DemoNitroCollectEffect::ActiveNitroCollectEffect() {
    constexpr float Amount = 30;
    Find<NitroCollectEffect>()->ActiveNitroCollectEffect(Amount);
}

}  // namespace race
