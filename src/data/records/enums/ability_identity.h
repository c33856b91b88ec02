#pragma once

#include <cstdint>

#include "engine/core/described.h"

namespace data {

/// The combat items as a race knows them. Peers exchange these numbers.
enum class AbilityIdentity : std::uint8_t {
    Blink,
    Shield,
    Rocket,
    Shockwave,
    Bazooka,
    Spike,
    Oil,
    Storm,
    StealNitro,
    Nitro,
    Vacuum,
    Radar,
    None,
    Random,
    Booster,
    Magnet
};
DESCRIBED_ENUM(AbilityIdentity);

}  // namespace data
