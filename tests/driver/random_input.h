#pragma once

#include <set>
#include <string>

#include "tests/driver/driver.h"

namespace driver {

struct RandomPlay {
    int Races = 0;                 ///< That have started.
    std::set<std::string> Layers;  ///< The screens and popups that have shown.
};

enum class Surroundings {
    Calm,
    Troubled,  ///< Answers take time, the device sleeps for up to ten hours, and the server is away or refuses
               ///< something.
};

/// Taps, drags, types, presses the back key, pauses, resizes and drops the network, as the driver's seed has it, in a
/// game that has been started. Of the controls in reach it likes those best that it has tapped least. A game that is
/// told to quit is launched again. Fails on an error in the log, and when the game seems stuck: for minutes there is
/// neither racing nor another screen.
RandomPlay PlayAtRandom(Driver& driver, double seconds, Surroundings surroundings = Surroundings::Calm);

/// With the network back, sends what still waits for the driver's own server. Fails when nothing on the screen can be
/// pressed then, and unless both hold the same state of the player, also after a restart.
void Reconcile(Driver& driver);

}  // namespace driver
