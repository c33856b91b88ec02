#include "net/store/social/profile.h"

#include <algorithm>

#include "data/config/profile_queries.h"
#include "data/records/api/api_list.h"
#include "data/records/enums/economy_enums.h"
#include "data/records/enums/profile_enums.h"
#include "data/records/quest/collection.h"
#include "data/records/social/mail.h"
#include "data/rules/player/decorations.h"
#include "data/rules/player/profile.h"
#include "engine/core/log.h"
#include "engine/tasks/wait.h"
#include "net/api/profile_calls.h"
#include "net/api/social_calls.h"
#include "net/api/startup_calls.h"
#include "net/offline/cached_records.h"
#include "net/store/economy/free_rewards.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/progress/live_events.h"
#include "net/store/progress/quests.h"
#include "net/store/social/friends.h"
#include "net/store/social/mail.h"
#include "net/store/state.h"
#include "services/events/player_events.h"
#include "services/events/store_events.h"

namespace net::DataManagerStatic {
namespace {

void InstallStartUpData(const GetOtherUserDataResponseData& parts, ReturnCode code) {
    if (const auto friends = parts.GetFriendResponseData) {
        Ensure(friends->friends);  // An empty list does not travel.
        LocalDatabaseManager::SaveFriendData(friends);
        if (Account().GetFriendResponseData) {
            CatchUpWithFriends();  // The player hears what has changed since.
        } else {
            SetFriendResponseDataOverride(friends);
        }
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
    SetEvents(parts.GetEventsResponseData);
    if (parts.GetQuestsResponseData) SetGetQuestsResponseOverride(parts.GetQuestsResponseData, code);
}

Shared<GetProfileResponseData> ProfileOrBlank() {
    return Account().profileResponseData ? Account().profileResponseData : New<GetProfileResponseData>();
}

/// Tells the menu which decoration the player wears. While more ads are to be watched for a new one, that is the
/// former.
void TellOfDecoration(ProfileDecorateType type) {
    switch (type) {
        case ProfileDecorateType::Avatar: return Tell(EventManager::OnAvatarChange, AvatarId());
        case ProfileDecorateType::Border: return Tell(EventManager::OnBorderChange, FrameBorderID());
        case ProfileDecorateType::Region: return Tell(EventManager::OnRegionChange, PlayerRegionId());
    }
}

/// A moment later, so that a menu that is still loading hears of them.
Task<> TellOfLiveEvents() {
    co_await WaitSeconds(1);
    Tell(EventManager::OnGetEventDataDone);
}

}  // namespace

Task<Shared<GetOtherUserDataResponseData>> GetOtherPlayerData() {
    if (Account().GetOtherUserDataResponseData) co_return Account().GetOtherUserDataResponseData;

    const int day = Today(), giftDay = DayOfGift();
    const auto reply = co_await ApiManager::GetOtherPlayerData();
    const auto parts = DataOrLog<Shared<GetOtherUserDataResponseData>>(reply, "GetOtherPlayerData.Deserialize error ");
    const bool isFirst = !Account().profileResponseData;
    if ((CheckNews(reply) || isFirst) && parts) {
        Account().GetOtherUserDataResponseData = parts;
        InstallStartUpData(*parts, reply->returnCode);
        // The answer may have come after midnight, with the missions, the events and the gift of the day before.
        RenewQuestsAfter(day);
        Account().EventDay = day;
        Account().GiftDay = std::min(Account().GiftDay, giftDay);
        TellOfLiveEvents();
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
    const auto request = New<ChangeNickNameRequestData>({newNickName});
    return Write(ApiManager::ChangeNickName(request), ApiList::ChangeNickName, Rules::ChangeNickName, request);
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
        const auto change = Rules::BuyNewDecorateItem(PlayerData(), *request, RequestResponeHandler::UtcNow());
        Announce(change, ApiList::BuyNewDecorateItem);
        TellOfDecoration(request->decorateType);
    });
}

ApiCall<Shared<BuyDecorateItemResponse>> UpdateRegion(String regionCode) {
    return BuyNewDecorateItem(New<BuyDecorateItemRequest>({.decorateType = ProfileDecorateType::Region,
                                                           .priceType = PriceType::Gold,
                                                           .itemId = ConfigData::GetRegionIdByCode(regionCode)}));
}

BytesCall UpdateProfileTotalInGameTime(int seconds) {
    const auto reply = co_await Perform(ApiManager::UpdateProfileTotalInGameTime(seconds),
                                        [=] { PlayerData()->TotalInGameSeconds += seconds; });
    co_return IsResponseFail(reply) ? nullptr : reply;
}

BytesCall UnlockAvatarsBasedOnNewCars() {
    const auto reply =
        co_await Perform(ApiManager::UnlockAvatarBasedOnNewCars(), [] { Rules::UnlockAvatarsOfCars(*PlayerData()); });
    co_return IsResponseFail(reply) ? nullptr : reply;
}

BytesCall GetOtherProfile(Shared<GetOtherProfileRequestData> request) {
    return ApiManager::GetOtherProfile(std::move(request));
}

Task<Shared<GetCarDatasResponse>> GetCarDataOtherPlayer(Shared<GetCarDatasRequest> request) {
    return Fetch<GetCarDatasResponse>(ApiManager::GetCarDataOtherPlayer(std::move(request)));
}

}  // namespace net::DataManagerStatic
