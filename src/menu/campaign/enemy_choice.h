#pragma once

#include "menu/layer.h"

namespace menu {

/// Gives the selected race its bots as it starts: from the second map on, cars of the tier that the player drives. The
/// bots of a race whose `EnemyStatsFromConfig` is set stay as they are. The race's record is the design's own, so the
/// choice also holds for a restart.
void ChooseEnemies();

}  // namespace menu
