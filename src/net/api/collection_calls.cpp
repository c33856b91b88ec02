#include "net/api/collection_calls.h"

#include "data/records/api/single_values.h"
#include "net/api/call_sequence.h"
#include "net/offline/fetch_twins.h"
#include "net/offline/progress_twins.h"

namespace net::ApiManager {
namespace {

Endpoint CollectionClaim(const Endpoint& endpoint) {
    return endpoint.RetryUnless({ReturnCode::OK, ReturnCode::AlreadyClaimRewards});
}

}  // namespace

BytesCall GetCollectionDataByteArray() {
    return Call<Shared<Bytes>>(Get(ApiList::GetCollectionData).With(TwinAnswers::UnlessOk),
                               Twin(LocalDatabaseManager::GetCollectionData));
}

ApiCall<> ClaimCollectionCarRewardByRarity(Shared<CarCollectedData> request) {
    return Call(CollectionClaim(Post(ApiList::ClaimCollectionCarRewardByRarity, request)),
                Twin(LocalDatabaseManager::ClaimCollectionCarRewardByRarity, request));
}

ApiCall<> ClaimCollectionCarRewardAllRarities(int carId) {
    const auto request = New<IntegerRequestData>({.Value = carId});
    return Call(CollectionClaim(Post(ApiList::ClaimCollectionCarRewardAllRarities, request)),
                Twin(LocalDatabaseManager::ClaimCollectionCarRewardAllRarities, request));
}

ApiCall<> ClaimAllCollectionCarRewards() {
    return Call(CollectionClaim(Get(ApiList::ClaimAllCollectionCarRewards)),
                Twin(LocalDatabaseManager::ClaimAllCollectionCarRewards));
}

ApiCall<> ClaimCollectionAccessoryRewardByRarity(Shared<AccessoryCollectedData> request) {
    return Call(CollectionClaim(Post(ApiList::ClaimCollectionAccessoryRewardByRarity, request)),
                Twin(LocalDatabaseManager::ClaimCollectionAccessoryRewardByRarity, request));
}

ApiCall<> ClaimCollectionAccessoryRewardAllRarities(List<int> accessoryIds) {
    const auto request = New<ListIntRequestData>({.Value = accessoryIds});
    return Call(CollectionClaim(Post(ApiList::ClaimCollectionAccessoryRewardAllRarities, request)),
                Twin(LocalDatabaseManager::ClaimCollectionAccessoryRewardAllRarities, request));
}

ApiCall<> ClaimAllRewardCollectionAccessory() {
    return Call(CollectionClaim(Get(ApiList::ClaimAllRewardCollectionAccessory)),
                Twin(LocalDatabaseManager::ClaimAllRewardCollectionAccessory));
}

ApiCall<> ClaimNotifyCarCollection(List<int> carIds) {
    const auto request = New<ListIntRequestData>({.Value = carIds});
    return Call(CollectionClaim(Post(ApiList::ClaimNotifyCarCollection, request)),
                Twin(LocalDatabaseManager::ClaimNotifyCarCollection, request));
}

ApiCall<> ClaimNotifyAccessoryCollection(List<int> accessoryIds) {
    const auto request = New<ListIntRequestData>({.Value = accessoryIds});
    return Call(CollectionClaim(Post(ApiList::ClaimNotifyAccessoryCollection, request)),
                Twin(LocalDatabaseManager::ClaimNotifyAccessoryCollection, request));
}

}  // namespace net::ApiManager
