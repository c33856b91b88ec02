#include "net/store/social/profile.h"

#include "data/config/profile_queries.h"
#include "data/config/shop_queries.h"
#include "data/records/api/api_list.h"
#include "data/records/enums/economy_enums.h"
#include "data/records/enums/profile_enums.h"
#include "data/records/quest/collection.h"
#include "data/records/social/mail.h"
#include "data/records/values/price.h"
#include "data/rules/player/decorations.h"
#include "engine/core/log.h"
#include "net/api/profile_calls.h"
#include "net/api/social_calls.h"
#include "net/api/startup_calls.h"
#include "net/offline/cached_records.h"
#include "net/store/economy/ad_unlocks.h"
#include "net/store/economy/currency.h"
#include "net/store/economy/free_rewards.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/progress/quests.h"
#include "net/store/social/friends.h"
#include "net/store/social/mail.h"
#include "net/store/state.h"
#include "services/events/player_events.h"

namespace net::DataManagerStatic {
namespace {

void InstallStartUpData(const GetOtherUserDataResponseData& parts, ReturnCode code) {
    if (const auto friends = parts.GetFriendResponseData) {
        SetFriendResponseDataOverride(friends);
        LocalDatabaseManager::SaveFriendData(friends);
    }
    if (const auto gift = parts.GetDailyGiftResponseData) {
        SetDailyGiftResponseOverride(gift);
        LocalDatabaseManager::SaveDailyGiftData(gift);
    }
    if (const auto mailBox = parts.GetMailPurchaseResponseData) {
        SaveMailDataOverride(Ensure(mailBox->mails));
        LocalDatabaseManager::SaveMailData(MailDatas());
    }
    if (const auto profile = parts.GetProfileResponseData) {
        Account().profileResponseData = profile;
        LocalDatabaseManager::SaveProfileData(profile);
    }
    if (parts.GetQuestsResponseData) SetGetQuestsResponseOverride(parts.GetQuestsResponseData, code);
}

Shared<GetProfileResponseData> ProfileOrBlank() {
    return Account().profileResponseData ? Account().profileResponseData : New<GetProfileResponseData>();
}

void TellOfDecoration(const BuyDecorateItemRequest& request) {
    switch (request.decorateType) {
        case ProfileDecorateType::Avatar: return Tell(EventManager::OnAvatarChange, request.itemId);
        case ProfileDecorateType::Border: return Tell(EventManager::OnBorderChange, request.itemId);
        case ProfileDecorateType::Region: return Tell(EventManager::OnRegionChange, request.itemId);
    }
}

/// False while more ads are to be watched for it.
bool PayForDecoration(const BuyDecorateItemRequest& request) {
    if (request.priceType == PriceType::Ads && !Rules::OwnsDecoration(*PlayerData(), request)) {
        const bool isAvatar = request.decorateType == ProfileDecorateType::Avatar;
        return PayFor({ConfigData::GetPriceIdentifiData(request.itemId, request.decorateType),
                       isAvatar ? AdUnlockType::Avatar : AdUnlockType::Frame, request.itemId},
                      PriceType::Ads);
    }
    UpdateCurrency(New<Price>({.Gold = Rules::DecorationCost(*PlayerData(), request)}), ApiList::BuyNewDecorateItem,
                   fmt::format("{}_{}", EnumName(request.decorateType), request.itemId));
    return true;
}

}  // namespace

Task<Shared<GetOtherUserDataResponseData>> GetOtherPlayerData() {
    if (Account().GetOtherUserDataResponseData) co_return Account().GetOtherUserDataResponseData;

    const auto reply = co_await ApiManager::GetOtherPlayerData();
    const auto parts = DataOrLog<Shared<GetOtherUserDataResponseData>>(reply, "GetOtherPlayerData.Deserialize error ");
    if (parts) {
        Account().GetOtherUserDataResponseData = parts;
        InstallStartUpData(*parts, reply->returnCode);
    }
    co_return parts;
}

Task<Shared<GetProfileResponseData>> GetProfileResponse() {
    if (!Account().profileResponseData) {
        const auto profile = co_await Fetch<GetProfileResponseData>(ApiManager::GetProfileResponse());
        if (profile) Account().profileResponseData = profile;
    }
    co_return Account().profileResponseData;
}

String ProfileDescription() {
    return ProfileOrBlank()->Description;
}

int ProfileFistPlaceCount() {
    return ProfileOrBlank()->FirstPlaceCount;
}

int ProfilePvpFirstPlaceCount() {
    return ProfileOrBlank()->PvPFirstPlaceCount;
}

DateTime RegisteredDate() {
    return ProfileOrBlank()->RegisteredDate;
}

Dictionary<String, int> ProfileFavoriteCars() {
    return Ensure(ProfileOrBlank()->FavoriteCars);
}

int PlayerChangeNameTimes() {
    return PlayerData() ? PlayerData()->ChangeNameTimes : 0;
}

ApiCall<> ChangeNickName(String newNickName) {
    return Perform(ApiManager::ChangeNickName(New<ChangeNickNameRequestData>({newNickName})), [=] {
        PlayerData()->NickName = newNickName;
        UpdateCurrency(ConfigData::GetChangeNickNamePrice(PlayerChangeNameTimes()), ApiList::ChangeNickName, " ");
        ++PlayerData()->ChangeNameTimes;
    });
}

Task<ReturnCode> ChangeProfileDescriptionAsync(String newDescription) {
    const auto apply = [=](const auto& reply) {
        if (const auto profile = Account().profileResponseData) {
            profile->Description = newDescription;
            if (!reply->isLocal) LocalDatabaseManager::SaveProfileData(profile);
        }
        Tell(EventManager::OnProfileDescriptionChangeSuccessLocal, newDescription);
    };
    co_return CodeOf(co_await Perform(ApiManager::ChangeProfileDescription(newDescription), apply, Save::Never));
}

ApiCall<Shared<BuyDecorateItemResponse>> BuyNewDecorateItem(Shared<BuyDecorateItemRequest> request) {
    return Perform(ApiManager::BuyDecorateItem(request), [=] {
        if (!PayForDecoration(*request)) return;
        Rules::WearDecoration(*PlayerData(), *request);
        TellOfDecoration(*request);
    });
}

ApiCall<Shared<BuyDecorateItemResponse>> UpdateRegion(String regionCode) {
    return Perform(ApiManager::UpdateRegion(regionCode), [=] {
        PlayerData()->RegionID = ConfigData::GetRegionIdByCode(regionCode);
        Tell(EventManager::OnRegionChange, PlayerRegionId());
    });
}

BytesCall UpdateProfileTotalInGameTime(int seconds) {
    const auto reply = co_await Perform(ApiManager::UpdateProfileTotalInGameTime(seconds),
                                        [=] { PlayerData()->TotalInGameSeconds += seconds; });
    co_return IsResponseFail(reply) ? nullptr : reply;
}

BytesCall UnlockAvatarsBasedOnNewCars() {
    const auto reply = co_await ApiManager::UnlockAvatarBasedOnNewCars();
    co_return IsResponseFail(reply) ? nullptr : reply;
}

BytesCall GetOtherProfile(Shared<GetOtherProfileRequestData> request) {
    return ApiManager::GetOtherProfile(std::move(request));
}

Task<Shared<GetCarDatasResponse>> GetCarDataOtherPlayer(Shared<GetCarDatasRequest> request) {
    return Fetch<GetCarDatasResponse>(ApiManager::GetCarDataOtherPlayer(std::move(request)));
}

}  // namespace net::DataManagerStatic
