#pragma once

#include "engine/core/described.h"

namespace data {

/// The combat items as the menus and the notices know them.
enum class CombatItemType {
    Rocket,
    Oil,
    Electric,
    Mine,
    Blink,
    Shield,
    Radar,
    Bazooka,
    StealNitro,
    Vacuum,
    Shockwave,
    Magnet,
    None
};
DESCRIBED_ENUM(CombatItemType);

}  // namespace data
