#pragma once

#include "tests/driver/driver.h"

namespace driver {

/// From the intro through start-up into the menu scene, where no race or tutorial follows.
void LaunchIntoMenu(Driver& driver);
/// Leaves the race through the loading screen, as its buttons do, and stays in the menu scene.
void ReturnToMenu(Driver& driver);

}  // namespace driver
