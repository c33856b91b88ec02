/*
 * Registers the optional Parent link, so an object may have none.
 */
#include "race/effects/scenery/position_sync.h"

#include "engine/content/scene_loading.h"
#include "engine/core/describe.h"

namespace race {

DESCRIBE(PositionSync, FIELD(Parent).Optional());

}  // namespace race
