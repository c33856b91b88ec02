#pragma once

#include "data/records/chests/chest_reward.h"
#include "services/layer.h"

namespace services {

/// What a chest gave, by kind.
struct ChestRewardData {
    List<Shared<AccessoryData>> AccessoryDatas{};
    List<Shared<CarBlueprint>> BlueprintDatas{};
    List<Shared<CarData>> CarDatas{};
    List<Shared<RewardItem>> RewardItems{};
};

}  // namespace services
