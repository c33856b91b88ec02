#pragma once

#include "data/records/values/reward_item.h"
#include "menu/layer.h"

namespace menu {

/// One line for each item, in order of first occurrence. The rewards themselves keep their quantities.
List<Shared<RewardItem>> MergeReward(const List<Shared<RewardItem>>& rewards);

}  // namespace menu
