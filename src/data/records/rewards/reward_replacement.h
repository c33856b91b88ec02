#pragma once

#include "data/records/record.h"
#include "data/records/values/reward_item.h"

// Only the server acts on these tables.

namespace data {

struct AccessoryData;
struct CarData;

/// What is given in place of a car of one quality.
struct ReplaceReward {
    DESCRIBED(ReplaceReward);

    int ItemID{};  ///< A car id.
    int Quality{};
    List<Shared<RewardItem>> RewardItems{};
};

struct RewardReplaceConfig {
    DESCRIBED(RewardReplaceConfig);

    List<Shared<ReplaceReward>> CarReplaceRewards{};
};

/// What a car turns into when it is granted again, by car id.
struct ConvertItemToOtherItems {
    DESCRIBED(ConvertItemToOtherItems);

    Dictionary<int, List<Shared<RewardItem>>> CarToOthers{};
};

/// Cars and accessories that are kept for a later reward.
struct RewardDataStored {
    DESCRIBED(RewardDataStored);

    List<Shared<CarData>> ListCarDataStored{};
    List<Shared<AccessoryData>> ListAccessoryDataStored{};
};

}  // namespace data
