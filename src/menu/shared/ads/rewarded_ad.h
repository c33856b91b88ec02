#pragma once

#include <string>

#include "engine/tasks/task.h"
#include "menu/layer.h"
#include "services/ads/ad_placements.h"

namespace menu {

/// Shows the player an ad. True once it has paid; false, after a notice if there is something to say, when there is no
/// ad or it was closed early.
Task<bool> WatchRewardedAd(RewardedVideoType placement, std::string aim = {});
/// For an ad that has paid, when the server has not answered for what it was for. The next try with the same aim needs
/// no other ad.
void KeepRewardedAd(RewardedVideoType placement, std::string aim = {});

}  // namespace menu
