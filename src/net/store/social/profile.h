#pragma once

#include "data/records/cars/car_messages.h"
#include "data/records/enums/return_code.h"
#include "data/records/player/other_user_data.h"
#include "data/records/player/profile.h"
#include "data/records/player/profile_requests.h"
#include "net/http/api_call.h"

namespace net::DataManagerStatic {

// The player's public profile and decorations, and those of other players.

/// Start-up's one call for friends, daily gift, mail, profile and quests, each of which it installs and saves. Kept
/// once it has come.
Task<Shared<GetOtherUserDataResponseData>> GetOtherPlayerData();
/// Kept once it has come.
Task<Shared<GetProfileResponseData>> GetProfileResponse();

// Empty without the profile.
String ProfileDescription();
int ProfileFistPlaceCount();
int ProfilePvpFirstPlaceCount();
DateTime RegisteredDate();
/// Races finished, by the car's instance id.
Dictionary<String, int> ProfileFavoriteCars();

int PlayerChangeNameTimes();
ApiCall<> ChangeNickName(String newNickName);
/// `InternalServerError` when nobody answered.
Task<ReturnCode> ChangeProfileDescriptionAsync(String newDescription);
/// Buys it unless it is owned, and puts it on; one that costs ads only with the last of them.
ApiCall<Shared<BuyDecorateItemResponse>> BuyNewDecorateItem(Shared<BuyDecorateItemRequest> request);
ApiCall<Shared<BuyDecorateItemResponse>> UpdateRegion(String regionCode);

// These two have no reply after a refusal.
BytesCall UpdateProfileTotalInGameTime(int seconds);
BytesCall UnlockAvatarsBasedOnNewCars();

/// A `GetOtherProfileResponseData`.
BytesCall GetOtherProfile(Shared<GetOtherProfileRequestData> request);
Task<Shared<GetCarDatasResponse>> GetCarDataOtherPlayer(Shared<GetCarDatasRequest> request);

}  // namespace net::DataManagerStatic
