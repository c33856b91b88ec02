#pragma once

#include "data/records/record.h"
#include "data/records/values/reward_item.h"

namespace data {

/// What a claim granted.
struct ClaimRewardsResponseData {
    DESCRIBED(ClaimRewardsResponseData);

    List<int> quantityReward{};  ///< The rewards' quantities, in order.
    List<Shared<RewardItem>> rewardItems{};
    List<Shared<RewardItem>> convertRewardItems{};  ///< Rewards that were turned into others.

    /// Carries the rewards themselves for a battle chest, and only their quantities otherwise.
    static Shared<ClaimRewardsResponseData> FromRewards(const List<Shared<RewardItem>>& rewards, bool isBattleChest);
};

/// What claiming several mails granted, by mail id.
struct ClaimsRewardsResponseData {
    DESCRIBED(ClaimsRewardsResponseData);

    Dictionary<String, Shared<ClaimRewardsResponseData>> rewards{};
};

}  // namespace data
