#pragma once

#include <limits>

#include "tests/driver/driver.h"

namespace driver {

/// Where a tutorial's hand points, in pixels; nothing while there is none.
std::optional<Vector2> PlaceOfHand();

/// Plays like somebody who does only what the hands point at, and sends each popup away by its main button. Returns
/// once there has been neither for so many seconds, after `mostHands` of the hands, or when a race begins.
void FollowHands(Driver& driver, double quietSeconds, int mostHands = std::numeric_limits<int>::max());

/// From the menu: follows the hands, and races through the campaign in between, until the player has that level and
/// nothing points at anything any more.
void ReachLevel(Driver& driver, int level);

}  // namespace driver
