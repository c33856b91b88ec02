#pragma once

#include <utility>

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/records/enums/car_enums.h"
#include "data/records/quest/collection.h"
#include "data/records/values/reward_item.h"
#include "engine/tasks/task.h"
#include "net/layer.h"

namespace net::DataManagerStatic {

// The collection lists each kind of car and accessory that the player has ever received. An entry is marked as newly
// collected until its reward is claimed or its notice dismissed. Every change is saved at once.

/// Absent until it has been loaded.
Shared<CollectionData> GetCollectionData();
/// Fetched once; empty when that fails.
Task<Shared<CollectionData>> LoadCollectionDataAsync();

void UpdateCarCollection(const List<Shared<CarData>>& newCars);
void UpdateAccessoryCollection(const List<Shared<AccessoryData>>& newAccessories);

/// Whether anything was claimed, and the rewards, which the caller applies.
using CollectionClaim = std::pair<bool, List<Shared<RewardItem>>>;

// The claims of one entry fail when it is not marked.
Task<CollectionClaim> ClaimCollectionCarRewardByRarityAsync(int carId, Quality quality);
Task<CollectionClaim> ClaimCollectionAccessoryRewardByRarityAsync(int id);
Task<CollectionClaim> ClaimCollectionCarRewardAllRaritiesAsync(int carId);
Task<CollectionClaim> ClaimAllCollectionCarRewardsAsync();
Task<CollectionClaim> ClaimCollectionAccessoryRewardAllRarities(List<int> listIdAccessoryClaim);
Task<CollectionClaim> ClaimAllRewardCollectionAccessoryAsync();

// These clear the marks without any reward.
Task<bool> ClaimNotifyCarCollectionAsync(List<int> carIds);
Task<bool> ClaimNotifyAccessoryCollectionAsync(List<int> accessoryIds);

}  // namespace net::DataManagerStatic
