#pragma once

#include "data/layer.h"
#include "data/records/chests/chest_reward.h"

namespace data {

/// What a chest gave, by kind.
struct ChestRewardData {
    List<Shared<AccessoryData>> AccessoryDatas{};
    List<Shared<CarBlueprint>> BlueprintDatas{};
    List<Shared<CarData>> CarDatas{};
    List<Shared<RewardItem>> RewardItems{};
};

/// Sorts a reply's entries by kind, keeping their order. An entry may give to several kinds.
ChestRewardData GetChestRewarData(const List<Shared<ChestReward>>& rewards);

}  // namespace data
