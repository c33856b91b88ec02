#pragma once

#include "tests/driver/driver.h"

namespace driver {

/// Taps, drags, presses the back key, pauses, resizes and drops the network, as the driver's seed has it, in a game
/// that has been started. A game that is told to quit is launched again. Fails on an error in the log, and when the
/// game seems stuck: minutes pass and the player's car has not raced. Gives the number of races that it saw start.
int PlayAtRandom(Driver& driver, double seconds);

}  // namespace driver
