#include "net/api/profile_calls.h"

#include "data/config/profile_queries.h"
#include "data/records/enums/economy_enums.h"
#include "data/records/enums/profile_enums.h"
#include "data/records/quest/level_up.h"
#include "net/api/call_sequence.h"
#include "net/offline/fetch_twins.h"
#include "net/offline/profile_twins.h"
#include "net/offline/progress_twins.h"

namespace net::ApiManager {

BytesCall GetProfileResponse() {
    return Call<Shared<Bytes>>(Get(ApiList::GetProfile).With(TokenStep::RequireTwice),
                               Twin(LocalDatabaseManager::GetProfile));
}

ApiCall<> ChangeProfileDescription(String newDescription) {
    const auto request = New<ChangeProfileDescriptionRequestData>({.newDescription = newDescription});
    return Call(Post(ApiList::ChangeProfileDescription, request).With(TwinAnswers::Offline),
                Twin(LocalDatabaseManager::ChangeProfileDescription, request));
}

ApiCall<> ChangeNickName(Shared<ChangeNickNameRequestData> request) {
    return Call(Post(ApiList::ChangeNickName, request).EvenOffline());
}

ApiCall<Shared<BuyDecorateItemResponse>> BuyDecorateItem(Shared<BuyDecorateItemRequest> request) {
    return Call<Shared<BuyDecorateItemResponse>>(Post(ApiList::BuyNewDecorateItem, request).With(TwinAnswers::Offline),
                                                 Twin(LocalDatabaseManager::BuyDecorateItem, request));
}

ApiCall<Shared<BuyDecorateItemResponse>> UpdateRegion(String regionCode) {
    return BuyDecorateItem(New<BuyDecorateItemRequest>({.decorateType = ProfileDecorateType::Region,
                                                        .priceType = PriceType::Gold,
                                                        .itemId = ConfigData::GetRegionIdByCode(regionCode)}));
}

BytesCall UnlockAvatarBasedOnNewCars() {
    return Call<Shared<Bytes>>(Post(ApiList::UnlockAvatarBasedOnCar));
}

BytesCall UpdateProfileTotalInGameTime(int addedSeconds) {
    const auto request = New<UpdateProfileTotalInGameTimeRequest>({.Seconds = addedSeconds});
    return Call<Shared<Bytes>>(Post(ApiList::UpdateTotalInGameSeconds, request).With(TokenStep::RequireTwice));
}

ApiCall<> UpLevelAndClaimReward(bool isX2Reward) {
    const auto request = New<LevelUpRequestData>({.IsX2Reward = isX2Reward});
    return Call(Post(ApiList::UpLevelAndClaimReward, request).With(Retry::Never),
                Twin(LocalDatabaseManager::UpLevelAndClaimReward, request));
}

ApiCall<int> GetCurrentExpFromServer() {
    return Call<int>(Get(ApiList::GetCurrentExp));
}

}  // namespace net::ApiManager
