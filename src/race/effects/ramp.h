#pragma once

#include "engine/core/handler.h"
#include "engine/tasks/routine.h"
#include "race/layer.h"

namespace race {

/// Hands `apply` the share of the seconds that has passed, once a frame from 0, and at the end exactly 1.
Routine Ramp(float seconds, Action<float> apply);

}  // namespace race
