#pragma once

#include "engine/core/date_time.h"
#include "menu/layer.h"

/// The race energy that comes back with time, on the server's clock. Whatever shows energy calls `Update` each frame.
namespace menu::EnergyRecovery {

/// Gives the player the points that have come, and keeps the time waited for the next.
void Update();
/// Zero with full energy.
TimeSpan UntilNextPoint();

}  // namespace menu::EnergyRecovery
