#pragma once

#include "data/records/cars/car_data.h"
#include "data/records/cars/car_messages.h"
#include "data/records/chests/chest_reward.h"
#include "data/records/values/reward_item.h"
#include "net/http/api_call.h"

namespace net {

/// One showing of the reward popup.
struct PopupRewardData {
    List<Shared<RewardItem>> rewardItems{};
    bool isLocal = false;  ///< The offline twin made the rewards.
    String action{};       ///< With the next two, the labels for analytics.
    String actionId{};
    bool haveWatchAds = false;
    String content{};
    Action<> okAction{};
    bool isShowPopupNormalCarReward = false;
};

}  // namespace net

// Giving the player what was won. Only `AddItemProcess` saves.
namespace net::DataManagerStatic {

/// Applies every reward but chests and blueprints, and saves unless `isLocal`. Then announces each currency's total,
/// for the counters to show after the flying reward.
void AddItemProcess(const List<Shared<RewardItem>>& rewards, bool isLocal, const String& action, const String& actionId,
                    bool haveWatchAds = false);
void AddItemProcess(const PopupRewardData& popupRewardData);

/// Adds the accessories, then the blueprints, then the cars of opened chests; not their reward items.
void HandleAddReward(const List<Shared<ChestReward>>& rewards);

/// The player's own list, with one entry for each car.
List<Shared<CarBlueprint>> CarBlueprintOwned();
void AddBlueprintData(const List<Shared<CarBlueprint>>& carBlueprints);
bool CheckHasBlueprintCanUnlock();
/// For developers. The fragments are added whatever the server answers.
ApiCall<> GetCarBlueprint(Shared<GetBlueprintRequestData> request);

}  // namespace net::DataManagerStatic
