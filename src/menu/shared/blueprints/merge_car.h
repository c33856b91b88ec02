#pragma once

#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// Turns the player's fragments of that car model into the car, and presents it. Nothing changes when the server
/// refuses.
Task<> MergeCarFragments(int carId);

}  // namespace menu
