#pragma once

#include "pipeline/core/faults.h"
#include "pipeline/design/design_values.h"

namespace pipeline {

/// Works out whether a player can have what the game promises: stars, ranks, missions, cars, and whatever opens later.
/// Each goal that is out of reach is a fault, with the file and line that set it.
void CheckGoals(DesignValues& values, Faults& faults);

}  // namespace pipeline
