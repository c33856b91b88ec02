#include "net/api/collection_calls.h"

#include "data/records/api/single_values.h"
#include "net/api/call_sequence.h"

namespace net::ApiManager {
namespace {

Endpoint CollectionClaim(const Endpoint& endpoint) {
    return endpoint.RetryUnless({ReturnCode::OK, ReturnCode::AlreadyClaimRewards});
}

}  // namespace

BytesCall GetCollectionDataByteArray() {
    return Call<Shared<Bytes>>(Get(ApiList::GetCollectionData), MissingTwin("GetCollectionData"));
}

ApiCall<> ClaimCollectionCarRewardByRarity(Shared<CarCollectedData> request) {
    return Call(CollectionClaim(Post(ApiList::ClaimCollectionCarRewardByRarity, request)),
                MissingTwin("ClaimCollectionCarRewardByRarity", request));
}

ApiCall<> ClaimCollectionCarRewardAllRarities(int carId) {
    const auto request = New<IntegerRequestData>({.Value = carId});
    return Call(CollectionClaim(Post(ApiList::ClaimCollectionCarRewardAllRarities, request)),
                MissingTwin("ClaimCollectionCarRewardAllRarities", request));
}

ApiCall<> ClaimAllCollectionCarRewards() {
    return Call(CollectionClaim(Get(ApiList::ClaimAllCollectionCarRewards)),
                MissingTwin("ClaimAllCollectionCarRewards"));
}

ApiCall<> ClaimCollectionAccessoryRewardByRarity(Shared<AccessoryCollectedData> request) {
    return Call(CollectionClaim(Post(ApiList::ClaimCollectionAccessoryRewardByRarity, request)),
                MissingTwin("ClaimCollectionAccessoryRewardByRarity", request));
}

ApiCall<> ClaimCollectionAccessoryRewardAllRarities(List<int> accessoryIds) {
    const auto request = New<ListIntRequestData>({.Value = accessoryIds});
    return Call(CollectionClaim(Post(ApiList::ClaimCollectionAccessoryRewardAllRarities, request)),
                MissingTwin("ClaimCollectionAccessoryRewardAllRarities", request));
}

ApiCall<> ClaimAllRewardCollectionAccessory() {
    return Call(CollectionClaim(Get(ApiList::ClaimAllRewardCollectionAccessory)),
                MissingTwin("ClaimAllRewardCollectionAccessory"));
}

ApiCall<> ClaimNotifyCarCollection(List<int> carIds) {
    const auto request = New<ListIntRequestData>({.Value = carIds});
    return Call(CollectionClaim(Post(ApiList::ClaimNotifyCarCollection, request)),
                MissingTwin("ClaimNotifyCarCollection", request));
}

ApiCall<> ClaimNotifyAccessoryCollection(List<int> accessoryIds) {
    const auto request = New<ListIntRequestData>({.Value = accessoryIds});
    return Call(CollectionClaim(Post(ApiList::ClaimNotifyAccessoryCollection, request)),
                MissingTwin("ClaimNotifyAccessoryCollection", request));
}

}  // namespace net::ApiManager
