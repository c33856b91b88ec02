#pragma once

#include <string_view>

#include "data/records/showroom/showroom_income.h"
#include "data/records/values/reward_item.h"
#include "menu/layer.h"

namespace menu {

/// What a claim has paid, as rewards: the showroom money, then the gold, each unless it is 0.
List<Shared<RewardItem>> RewardsOfIncome(const IncomeSlotData& income);
/// Pays what a claim from the player's own showroom has brought, and shows it.
void TakeIncome(const IncomeSlotData& income, std::string_view claim);

}  // namespace menu
