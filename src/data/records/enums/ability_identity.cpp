/*
 * Lists the ability names; their values follow declaration order, from Blink 0 to Magnet 15.
 */
#include "data/records/enums/ability_identity.h"

#include "engine/core/describe.h"

namespace data {

DESCRIBE_ENUM(AbilityIdentity, Blink, Shield, Rocket, Shockwave, Bazooka, Spike, Oil, Storm, StealNitro, Nitro, Vacuum,
              Radar, None, Random, Booster, Magnet);

}  // namespace data
