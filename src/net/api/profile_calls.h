#pragma once

#include "data/records/player/profile_requests.h"
#include "net/http/api_call.h"

/// The player's profile, level and experience.
namespace net::ApiManager {

/// A `GetProfileResponseData`.
BytesCall GetProfileResponse();
ApiCall<> ChangeProfileDescription(String newDescription);
ApiCall<> ChangeNickName(Shared<ChangeNickNameRequestData> request);
ApiCall<Shared<BuyDecorateItemResponse>> BuyDecorateItem(Shared<BuyDecorateItemRequest> request);
BytesCall UnlockAvatarBasedOnNewCars();
BytesCall UpdateProfileTotalInGameTime(int addedSeconds);

ApiCall<> UpLevelAndClaimReward(bool isX2Reward);
ApiCall<int> GetCurrentExpFromServer();

}  // namespace net::ApiManager
