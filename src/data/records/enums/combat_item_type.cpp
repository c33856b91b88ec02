/*
 * Lists the item names; None is 12, so a zero-initialised value means Rocket.
 */
#include "data/records/enums/combat_item_type.h"

#include "engine/core/describe.h"

namespace data {

DESCRIBE_ENUM(CombatItemType, Rocket, Oil, Electric, Mine, Blink, Shield, Radar, Bazooka, StealNitro, Vacuum, Shockwave,
              Magnet, None);

}  // namespace data
