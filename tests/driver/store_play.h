#pragma once

#include "tests/driver/driver.h"

namespace data {
struct PlayerData;
}

namespace driver {

/// Earns and spends through the player's store, as the screens after a race and in the garage do. Each round ends once
/// the device has saved it.
void PlayInStore(Driver& driver, int rounds);

/// One line with what the player has earned, the same wherever it is kept.
std::string Earnings(const data::PlayerData& player);

}  // namespace driver
