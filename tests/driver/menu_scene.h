#pragma once

#include "tests/driver/driver.h"

namespace driver {

/// From the intro through start-up to the home. A new player stays in the menu scene too, with no screen open.
void LaunchIntoMenu(Driver& driver);
/// Leaves the race through the loading screen, as its buttons do.
void ReturnToMenu(Driver& driver);
/// Whether a screen of the menu is open, and the loading screen gone.
bool IsInMenu();

}  // namespace driver
