#pragma once

#include "data/records/record.h"

namespace data {

struct RewardMappingItem;

/// The icons of currency amounts. The item nearest to an amount gives its icon.
struct RewardMapping {
    DESCRIBED(RewardMapping);

    List<Shared<RewardMappingItem>> GoldRewardMapping{};
    List<Shared<RewardMappingItem>> CashRewardMapping{};
    List<Shared<RewardMappingItem>> ShowroomMoneyRewardMapping{};
};

/// The icon that stands for an amount.
struct RewardMappingItem {
    DESCRIBED(RewardMappingItem);

    int Price{};  ///< The amount.
    String Path{};
};

}  // namespace data
