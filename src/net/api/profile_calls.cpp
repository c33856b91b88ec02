#include "net/api/profile_calls.h"

#include "data/rules/player/decorations.h"
#include "data/rules/player/level_up.h"
#include "data/rules/showroom/income.h"
#include "net/api/write.h"
#include "net/offline/fetch_twins.h"
#include "net/offline/profile_twins.h"
#include "services/time/server_clock.h"

namespace net::ApiManager {

BytesCall GetProfileResponse() {
    return Call<Shared<Bytes>>(Get(ApiList::GetProfile).With(TokenStep::RequireTwice),
                               Twin(LocalDatabaseManager::GetProfile));
}

ApiCall<> ChangeProfileDescription(String newDescription) {
    const auto request = New<ChangeProfileDescriptionRequestData>({.newDescription = newDescription});
    return Call(Post(ApiList::ChangeProfileDescription, request),
                Twin(LocalDatabaseManager::ChangeProfileDescription, request));
}

ApiCall<> ChangeNickName(Shared<ChangeNickNameRequestData> request) {
    return Call(Post(ApiList::ChangeNickName, request).EvenOffline().OnChoice());
}

ApiCall<Shared<BuyDecorateItemResponse>> BuyDecorateItem(Shared<BuyDecorateItemRequest> request) {
    return Write<Shared<BuyDecorateItemResponse>>(ApiList::BuyNewDecorateItem, Rules::BuyNewDecorateItem, request);
}

BytesCall UnlockAvatarBasedOnNewCars() {
    return Call<Shared<Bytes>>(Post(ApiList::UnlockAvatarBasedOnCar).With(Retry::UntilAnswered));
}

BytesCall UpdateProfileTotalInGameTime(int addedSeconds) {
    const auto request = New<UpdateProfileTotalInGameTimeRequest>({.Seconds = addedSeconds});
    return Call<Shared<Bytes>>(
        Post(ApiList::UpdateTotalInGameSeconds, request).With(TokenStep::RequireTwice).With(Retry::UntilAnswered));
}

ApiCall<> UpLevelAndClaimReward(bool isX2Reward) {
    const auto request = New<LevelUpRequestData>(
        {.IsX2Reward = isX2Reward, .ClaimedAt = Rules::ToUnixMilliseconds(RequestResponeHandler::UtcNow())});
    return Write(Post(ApiList::UpLevelAndClaimReward, request).With(Retry::Never), Rules::UpLevelAndClaimReward,
                 request);
}

ApiCall<int> GetCurrentExpFromServer() {
    return Call<int>(Get(ApiList::GetCurrentExp));
}

}  // namespace net::ApiManager
