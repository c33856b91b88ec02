/*
 * Keeps track of what the player can claim for free: the daily gift, free gold, and the offers
 * that are paid for with an ad. Replies are held in the account's state, and the gift and the ad
 * counters are also written to the local database. The gift is stored together with the number of
 * its day, and it counts as known only while that number is today's. Claims update these records
 * once the server has answered, so that later reads need no new request.
 */
#include "net/store/economy/free_rewards.h"

#include "data/config/progression_queries.h"
#include "data/config/shop_queries.h"
#include "data/extensions/extensions.h"
#include "data/records/accessories/accessory.h"
#include "data/records/api/api_list.h"
#include "data/records/enums/return_code.h"
#include "data/records/player/player_data.h"
#include "data/records/player/profile.h"
#include "data/records/quest/collection.h"
#include "data/records/quest/quest_config.h"
#include "data/records/values/reward_item.h"
#include "data/rules/economy/free_gold.h"
#include "data/rules/player/daily_gifts.h"
#include "net/api/currency_calls.h"
#include "net/api/telemetry_calls.h"
#include "net/offline/cached_records.h"
#include "net/store/economy/won_chests.h"
#include "net/store/garage/accessories.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/progress/quests.h"
#include "net/store/state.h"
#include "services/time/server_clock.h"

namespace net::DataManagerStatic {
namespace {

// The member pointer picks the gold or the cash counter. Before the counters are loaded the result
// is a fresh record that is not kept, so changes made to it would be lost.
Shared<RoutineTriggerData> StoredTrigger(Shared<RoutineTriggerData> GetRoutineTriggerAllResponse::* trigger) {
    const auto stored = Account().RoutineTriggerData;
    return stored ? Ensure((*stored).*trigger) : New<RoutineTriggerData>();
}

}  // namespace

int DayOfGift() {
    return ConfigData::GetTotalDay(RequestResponeHandler::UtcNow());
}

DailyGiftCall GetDailyGiftData() {
    const int today = DayOfGift();
    // Checked before the request and again after it, because a claim can store a newer state while
    // this coroutine waits. Null does not count as known, so a call that got no reply is asked
    // again next time.
    const auto isKnown = [today] { return Account().GetDailyGiftResponseData && Account().GiftDay == today; };
    if (isKnown()) co_return Account().GetDailyGiftResponseData;

    const auto reply = co_await ApiManager::GetDailyGiftData();
    if (isKnown()) co_return Account().GetDailyGiftResponseData;  // The gift has been claimed since the question.
    Account().GetDailyGiftResponseData = reply;
    Account().GiftDay = today;
    // A reply made on the device is not written back, so the database keeps what the server last
    // said.
    if (IsResponseSuccess(reply, true) && !reply->isLocal) LocalDatabaseManager::SaveDailyGiftData(reply->data);
    co_return reply;
}

void SetDailyGiftResponseOverride(Shared<GetDailyGiftResponseData> gift) {
    Account().GetDailyGiftResponseData = MakeReply(ReturnCode::OK, std::move(gift));
    Account().GiftDay = DayOfGift();
}

DailyGiftCall ClaimDailyGift() {
    // The gift to come is one past the days already claimed: after 3 claims, the chests of gift 4
    // are noted. This happens before the call, so that they stay owed if the reply is lost.
    ExpectChests(Rules::DailyGiftOf(*PlayerData(), PlayerData()->DailyGiftRewardDay.Count() + 1));
    const int today = DayOfGift();
    return Perform(ApiManager::ClaimDailyGift(today), [today](const auto& reply) {
        // The server counts a claim for its own day, which may have ended meanwhile.
        const int day = reply->data && reply->data->Day != 0 ? reply->data->Day : today;
        // The reply counts the days before the claim, and what is kept has to count this one too.
        PlayerData()->DailyGiftRewardDay.Add(day);
        // The state is built after the day has been added, so that it includes this claim. The
        // rewards are then taken from the reply, if it has any data, in place of those worked out
        // here.
        const auto state = Rules::DailyGiftState(*PlayerData(), day);
        if (reply->data) state->Rewards = reply->data->Rewards;
        SetDailyGiftResponseOverride(state);
        // The override has just stamped the present day, which may be wrong after midnight. If a
        // claim for day 100 is answered on day 101, this sets 100 again, and GetDailyGiftData then
        // asks for the gift of day 101.
        Account().GiftDay = day;
        LocalDatabaseManager::SaveDailyGiftData(state);
        // The rewards carry no finished accessory record that this code adds, so the list of
        // accessories is loaded again.
        if (reply->data && reply->data->Rewards.Any(Having(&RewardItem::RewardType, RewardType::Accessory)))
            UpdateListAccessoryData();
    });
}

bool HasFreeGold() {
    return PlayerData() && Rules::IsFreeGoldDue(*PlayerData(), RequestResponeHandler::UtcNow());
}

ApiCall<Shared<GetFreeGoldResponseData>> GetFreeGold() {
    return Perform(ApiManager::GetFreeGold(), [](const auto& reply) {
        // By the server's time, since that has decided which gold it was.
        const auto now = reply->data ? reply->data->lastTimeGetFreeGold : RequestResponeHandler::UtcNow();
        // The rule gets the time that the reply names, and its result goes to Announce under the
        // route's name.
        Announce(Rules::GetFreeGold(PlayerData(), now), ApiList::GetFreeGold);
    });
}

Task<Shared<GetRoutineTriggerAllResponse>> LoadRoutineTriggerDataAsync(bool isReset) {
    // A reset asks again even when counters are held. If that fails, the old ones stay in place,
    // and without old ones the caller gets an empty record.
    if (isReset || !Account().RoutineTriggerData) {
        const auto reply = co_await ApiManager::GetRoutineTriggerAll();
        CheckNews(reply);
        if (const auto triggers = DataOf<Shared<GetRoutineTriggerAllResponse>>(reply)) {
            Account().RoutineTriggerData = triggers;
            LocalDatabaseManager::SaveRoutineTriggerResponseData(triggers);
        }
    }
    co_return Ensure(Account().RoutineTriggerData);
}

Shared<RoutineTriggerData> MoreCurrencyGoldTrigger() {
    return StoredTrigger(&GetRoutineTriggerAllResponse::MoreCurrencyGoldTrigger);
}

Shared<RoutineTriggerData> MoreCurrencyCashTrigger() {
    return StoredTrigger(&GetRoutineTriggerAllResponse::MoreCurrencyCashTrigger);
}

ApiCall<> UpdateMoreCurrencyByAds(Shared<GetMoreCurrencyRequestData> request) {
    const auto apply = [=] {
        // Ensure is needed because an ad can be watched before the counters have been loaded.
        const auto counters = Ensure(Account().RoutineTriggerData);
        Rules::TakeAdOffer(*counters, request->CurrencyType, RequestResponeHandler::UtcNow());
        LocalDatabaseManager::SaveRoutineTriggerResponseData(counters);
        UpdateQuestResponseData({QuestKeyType::WatchAdsReward});
    };
    // The counters are saved above by themselves, so Perform is told not to save.
    return Perform(ApiManager::GetMoreCurrencyByAds(request), apply, Save::Never);
}

int AdImpressionCount() {
    const auto profile = Account().profileResponseData;
    // -1 keeps an unknown count apart from 0, which means that no ad has been shown: 3
    // interstitials and 2 rewarded ads give 5.
    return profile ? profile->adInterCount + profile->adRewardCount : -1;
}

// Passes the report on and leaves the profile held here as it is, so AdImpressionCount does not
// change through this call.
ApiCall<Shared<LogAdRequestData>> UpdateAdsCounter(Shared<LogAdRequestData> adsData) {
    return ApiManager::UpdateAdsCounter(std::move(adsData));
}

}  // namespace net::DataManagerStatic
