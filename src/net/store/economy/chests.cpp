/*
 * Opens the chests of the shop and the showroom and keeps the counts of free claims and attempts.
 * Each opening goes through Perform, whose callback grants the contents, settles the price where
 * there is one and advances the missions. Single and showroom openings also leave their reply in
 * the account state for later use. Free claims are judged by the server's clock, and the time of
 * an opening is taken before the call and not when the answer arrives.
 */
#include "net/store/economy/chests.h"

#include "data/config/chest_queries.h"
#include "data/config/unlock_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/api/api_list.h"
#include "data/records/cars/car.h"
#include "data/records/player/player_data.h"
#include "data/records/quest/collection.h"
#include "data/records/quest/quest_config.h"
#include "data/rules/chests/chest_opening.h"
#include "data/rules/showroom/purchases.h"
#include "net/api/chest_calls.h"
#include "net/store/economy/currency.h"
#include "net/store/economy/rewards.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/progress/quests.h"
#include "net/store/state.h"
#include "services/analytics/tracking.h"
#include "services/events/store_events.h"
#include "services/time/server_clock.h"

namespace net::DataManagerStatic {
namespace {

void GrantChestContents(const Shared<OpenChestResponseData>& response) {
    // A reply may come without data, and then there is nothing to grant.
    if (!response) return;

    HandleAddReward(response->ChestReward);
    const auto items =
        response->ChestReward.Select([](const auto& reward) { return reward ? reward->RewardItem : nullptr; });
    AddItemProcess(items, false, ApiList::OpenChest, "null");
}

/// The free chest of the shop takes an ad once its free claim has gone.
bool IsForAd(const String& chestId) {
    // The kind of chest is tested first, so the claim rule is asked for free shop chests alone.
    return ConfigData::IsFreeChestInShop(chestId) &&
           Rules::FreeClaimsAt(*PlayerData(), *ConfigData::GetChestItemById(chestId), RequestResponeHandler::UtcNow())
                   .RemainingClaimCount == 0;
}

/// Counts a claim that the server has granted. The offline twin has counted its own.
void CountFreeClaim(const String& chestId, bool isLocal, DateTime claimed) {
    // Without the test for a local reply, an opening offline would use up two claims.
    if (!isLocal && ConfigData::IsFreeChestInShop(chestId))
        Rules::UseFreeClaim(*PlayerData(), *ConfigData::GetChestItemById(chestId), claimed);
}

String ChestPaymentLabel(const String& chestId) {
    return ApiFireBase::GetApi(ApiList::OpenChest, ConfigData::IsCarChest(chestId) ? ApiFireBase::TypeApi::Car
                                                                                   : ApiFireBase::TypeApi::Accessory);
}

}  // namespace

ChestCall OpenChest(Shared<OpenChestRequestData> request, Shared<Price> price, String customApiForTracking,
                    bool mayBeOpen) {
    // Must be settled before the call. With one free claim left this is false; after the callback
    // has counted that claim, none would remain and the free opening would pass for a watched ad.
    const bool isForAd = IsForAd(request->ChestId);
    const auto now = RequestResponeHandler::UtcNow();  // The answer may come on the next day, which has its own claim.
    // The reply is stored whether or not the opening succeeded, so whoever reads it later has to
    // check it.
    co_return Account().OpenChestResponseData = co_await Perform(
        (mayBeOpen ? ApiManager::OpenChestOnServer : ApiManager::OpenChest)(request), [=](const auto& reply) {
            OnOpenChestSuccess(request, reply->data, price, customApiForTracking);
            CountFreeClaim(request->ChestId, reply->isLocal, now);
            if (const auto opened = reply->data) {
                // The answer carries the new state of both counters, so they are overwritten and
                // not raised by one.
                SetOpenChestAttemptById(request->ChestId, opened->OpenChestAttemptsById);
                SetOpenChestAttemptForSpecialRewardById(request->ChestId,
                                                        opened->OpenChestAttemptsForSpecialRewardById);
            }
            // Counts each chest of the request, while the ad below counts once for the whole
            // opening.
            UpdateQuestResponseData({QuestKeyType::OpenChest, static_cast<float>(request->ChestAmount)});
            if (isForAd) UpdateQuestResponseData({QuestKeyType::WatchAdsReward});
        });
}

ChestCall OpenMultipleChests(Shared<OpenMultipleChestRequestData> request) {
    return Perform(ApiManager::OpenMultipleChests(request), [=](const auto& reply) {
        GrantChestContents(reply->data);
        // The values are the numbers of each chest: 2 of one and 3 of another advance the mission
        // by 5. No price or free claim is settled on this path.
        UpdateQuestResponseData({QuestKeyType::OpenChest, static_cast<float>(request->ChestDatas.Values().Sum())});
    });
}

ChestCall OpenShowroomChest(Shared<OpenChestRequestData> request) {
    const auto reply = co_await Perform(ApiManager::OpenShowroomChest(request), [=](const auto& opened) {
        // The showroom's own rule makes the changes that the opening brings and they are announced
        // first; the contents follow.
        Announce(Rules::OpenShowroomChest(PlayerData(), *request), ApiList::OpenShowroomChest);
        GrantChestContents(opened->data);
    });
    co_return Account().OpenChestResponseData = reply;
}

void OnOpenChestSuccess(const Shared<OpenChestRequestData>& request, const Shared<OpenChestResponseData>& response,
                        const Shared<Price>& price, const String& customApiForTracking) {
    // Without rewards the player is not charged either.
    if (!response || response->ChestReward.IsNull()) return;

    GrantChestContents(response);
    // A label from the caller wins; otherwise it depends on whether the chest holds cars or
    // accessories.
    const auto label = customApiForTracking.IsNull() ? ChestPaymentLabel(request->ChestId) : customApiForTracking;
    Rules::Change change(PlayerData());
    // No price means that nothing is paid, as for a free claim or an ad. The change is then
    // announced without a payment.
    if (price) change.Pay(*price, request->ChestId, request->ChestAmount);
    Announce(change, label);
}

List<Shared<ChestClaimInfo>> ChestClaimInfos() {
    return OfPlayer(&data::PlayerData::ChestClaimInfos);
}

Shared<ChestClaimInfo> GetChestClaimInfo(const String& chestID) {
    return ChestClaimInfos().Find(Having(&ChestClaimInfo::ChestId, chestID));
}

void SetChestClaimInfo(const Shared<ChestClaimInfo>& newInfo) {
    if (const auto known = GetChestClaimInfo(newInfo->ChestId)) {
        // A known entry is changed in place, so whoever already holds it sees the new values. A
        // new one is added as the very object that was passed in, which the caller then shares
        // with the player.
        known->RemainingClaimCount = newInfo->RemainingClaimCount;
        known->LastTimeClaim = newInfo->LastTimeClaim;
    } else {
        ChestClaimInfos().Add(newInfo);
    }
    Tell(EventManager::ReloadChestData);
}

bool HasFreeChest() {
    const auto player = PlayerData();
    // Before the chest feature is unlocked no chest counts as free, whatever claims there are.
    if (!player || !ConfigData::IsUnlocked("Chest", player)) return false;
    return ConfigData::GetFreeChestInShopIds().Any([&](const String& id) {
        const auto chest = ConfigData::GetChestItemById(id);
        // The claims are worked out for the present moment instead of being read from the stored
        // entry, which may date from an earlier day. An id without a configured chest is passed
        // over.
        return chest && Rules::FreeClaimsAt(*player, *chest, RequestResponeHandler::UtcNow()).RemainingClaimCount > 0;
    });
}

int GetOpenChestAttemptById(const String& chestId) {
    // A chest that has no entry yet gives 0.
    return OfPlayer(&data::PlayerData::OpenChestAttemptsById).GetOrDefault(chestId);
}

void SetOpenChestAttemptById(const String& chestId, int value) {
    // Replaces the stored number and does not add to it, so callers pass the full count.
    OfPlayer(&data::PlayerData::OpenChestAttemptsById).Set(chestId, value);
}

int GetOpenChestAttemptForSpecialRewardById(const String& chestId) {
    return OfPlayer(&data::PlayerData::OpenChestAttemptsForSpecialRewardById).GetOrDefault(chestId);
}

void SetOpenChestAttemptForSpecialRewardById(const String& chestId, int value) {
    OfPlayer(&data::PlayerData::OpenChestAttemptsForSpecialRewardById).Set(chestId, value);
}

}  // namespace net::DataManagerStatic
