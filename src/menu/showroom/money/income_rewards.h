#pragma once

#include "data/records/showroom/showroom_income.h"
#include "data/records/values/reward_item.h"
#include "menu/layer.h"

namespace menu {

/// What a claim has paid, as rewards: the showroom money, then the gold, each unless it is 0.
List<Shared<RewardItem>> RewardsOfIncome(const IncomeSlotData& income);

}  // namespace menu
