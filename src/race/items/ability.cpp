/*
 * Describes the item identities and the odds field of `RatioItemRank` to the engine, and holds no
 * logic.
 */
#include "race/items/ability.h"

#include "engine/core/describe.h"
#include "race/items/ratio_item_rank.h"

namespace race {

DESCRIBE_ENUM(Ability::Identity, Blink, Shield, Rocket, Shockwave, Bazooka, Spike, Oil, Storm, StealNitro, Nitro,
              Vacuum, Radar, None, Random, Booster, Magnet);
DESCRIBE(RatioItemRank, FIELD(RatioItem));

}  // namespace race
