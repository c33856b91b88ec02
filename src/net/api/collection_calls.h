#pragma once

#include "data/records/quest/collection.h"
#include "net/http/api_call.h"

/// The collection of cars and accessories, and its rewards.
namespace net::ApiManager {

/// A `CollectionData`.
BytesCall GetCollectionDataByteArray();

ApiCall<> ClaimCollectionCarRewardByRarity(Shared<CarCollectedData> request);
ApiCall<> ClaimCollectionCarRewardAllRarities(int carId);
ApiCall<> ClaimAllCollectionCarRewards();
ApiCall<> ClaimCollectionAccessoryRewardByRarity(Shared<AccessoryCollectedData> request);
ApiCall<> ClaimCollectionAccessoryRewardAllRarities(List<int> accessoryIds);
ApiCall<> ClaimAllRewardCollectionAccessory();

// These only clear the mark as newly collected.

ApiCall<> ClaimNotifyCarCollection(List<int> carIds);
ApiCall<> ClaimNotifyAccessoryCollection(List<int> accessoryIds);

}  // namespace net::ApiManager
