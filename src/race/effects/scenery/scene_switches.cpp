/*
 * Registers the two events by which content hears of switching.
 */
#include "race/effects/scenery/scene_switches.h"

#include "engine/core/describe.h"
#include "engine/scene/transform.h"

namespace race {

DESCRIBE(InvokeOnOff, FIELD(On), FIELD(Off));

}  // namespace race
