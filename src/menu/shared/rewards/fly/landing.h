#pragma once

#include "engine/tasks/task.h"

namespace menu {

/// Waits until the icons in flight have reached their counters, and lowers those, for a screen that is about to cover
/// them.
Task<> RewardsLanded();

}  // namespace menu
