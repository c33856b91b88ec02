/*
 * Describes the controller to which trigger entries are handed on.
 */
#include "spare/race/vehicle/trigger_passer.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE(TriggerPasser, FIELD(_controller));

}  // namespace race
