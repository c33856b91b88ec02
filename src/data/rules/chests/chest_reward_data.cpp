/*
 * Flattens a list of chest rewards into one list per kind, for callers that handle cars,
 * accessories, blueprints and items separately.
 */
#include "data/rules/chests/chest_reward_data.h"

namespace data {

ChestRewardData GetChestRewarData(const List<Shared<ChestReward>>& rewards) {
    ChestRewardData sorted;
    for (const auto& reward : rewards) {
        // Empty entries are skipped. The lists below hold the same records as the rewards, not
        // copies.
        if (!reward) continue;

        sorted.AccessoryDatas.AddRange(reward->AccessoryDatas);
        if (reward->CarBlueprint) sorted.BlueprintDatas.Add(reward->CarBlueprint);
        if (reward->CarData) sorted.CarDatas.Add(reward->CarData);
        if (reward->RewardItem) sorted.RewardItems.Add(reward->RewardItem);
    }
    return sorted;
}

}  // namespace data
