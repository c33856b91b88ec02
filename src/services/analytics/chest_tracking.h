#pragma once

#include <string>
#include <string_view>

#include "data/rules/chests/chest_reward_data.h"

namespace data {
struct ChestItem;
}

namespace services::FirebaseManager {

using FirebaseChestRewardData = ChestRewardData;

/// Reports "crate_open", with the ids of what the chest gave, by kind.
void LogTrackingOpenChestLayer(const Shared<ChestItem>& chestItem, const FirebaseChestRewardData& rewards,
                               int chestType, std::string_view chestInstanceID);
void LogTrackingOpenChestLayer(const Shared<ChestItem>& chestItem, const List<Shared<ChestReward>>& rewards,
                               int chestType, std::string_view chestInstanceID);

struct CrateItemsJson {
    std::string Text;
    int Count = 0;
};

/// The cars, accessories and blueprints among the rewards, as indented JSON.
CrateItemsJson GenerateRewardsItemJSonString(const FirebaseChestRewardData& rewards);
CrateItemsJson GenerateRewardsItemJSonString(const List<Shared<ChestReward>>& rewards);

}  // namespace services::FirebaseManager
