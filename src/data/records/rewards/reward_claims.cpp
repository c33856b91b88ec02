/*
 * Builds the reply to a reward claim and assigns wire numbers to the claim records.
 */
#include "data/records/rewards/reward_claims.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(ClaimRewardsResponseData, WIRE(1, quantityReward), WIRE(2, rewardItems), WIRE(3, convertRewardItems));
DESCRIBE(ClaimsRewardsResponseData, WIRE(1, rewards));

Shared<ClaimRewardsResponseData> ClaimRewardsResponseData::FromRewards(const List<Shared<RewardItem>>& rewards,
                                                                       bool isBattleChest) {
    auto response = New<ClaimRewardsResponseData>();
    // A null list still gives a response object, with its lists left at their defaults.
    if (rewards.IsNull()) return response;

    if (isBattleChest) {
        response->rewardItems = rewards.Copy();
    } else {
        // Rewards with quantities 5 and 20 give {5, 20}; rewardItems is left unset.
        response->quantityReward = rewards.Select(&RewardItem::Quantity);
    }
    return response;
}

}  // namespace data
