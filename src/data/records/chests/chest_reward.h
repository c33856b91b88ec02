#pragma once

#include "data/records/record.h"
#include "data/records/values/reward_item.h"

namespace data {

struct AccessoryData;
struct CarBlueprint;
struct CarData;

/// What one opened chest yields. Any member may be absent.
struct ChestReward {
    DESCRIBED(ChestReward);

    List<Shared<AccessoryData>> AccessoryDatas{};
    Shared<data::CarBlueprint> CarBlueprint{};
    Shared<data::CarData> CarData{};
    Shared<data::RewardItem> RewardItem{};

    /// Makes this a copy of `source` that shares only the accessories themselves with it.
    void CLone(const Shared<ChestReward>& source);
};

/// A chest's content by design ids.
struct RewardInChest {
    DESCRIBED(RewardInChest);

    List<int> AccessoryIds{};
    Shared<data::CarBlueprint> CarBlueprint{};
    int CarId{};
};

}  // namespace data
