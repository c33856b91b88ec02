#pragma once

#include <functional>

#include "tests/driver/conductor.h"
#include "tests/driver/race_series.h"

namespace driver {

/// Leads one game again and again through screens of the menu, a campaign race, an online race and the player's
/// showroom, while its links fail at random. Calls `onRound` with what the game holds after each round, at home.
void PlayRounds(Conductor& conductor, int count, const std::function<void(const Census&)>& onRound);

}  // namespace driver
