#pragma once

#include "engine/tasks/task.h"
#include "menu/layer.h"
#include "services/ads/ad_placements.h"

namespace menu {

/// Shows the player an ad. True once it has paid; false, after a notice if there is something to say, when there is no
/// ad or it was closed early.
Task<bool> WatchRewardedAd(RewardedVideoType placement);

}  // namespace menu
