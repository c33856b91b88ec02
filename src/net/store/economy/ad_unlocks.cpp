/*
 * Keeps count of the ads still owed for items and settles each step of a purchase. PayFor is the
 * way in for buyers: it pays or counts an ad, then asks NotOnAdUnlock whether the item is now free
 * to hand over. Both work on the list of open entries in the player record.
 */
#include "net/store/economy/ad_unlocks.h"

#include "data/records/player/player_data.h"
#include "data/records/quest/collection.h"
#include "data/records/quest/quest_config.h"
#include "data/rules/economy/purchases.h"
#include "net/store/economy/currency.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/progress/quests.h"
#include "services/time/server_clock.h"

namespace net::DataManagerStatic {

List<Shared<AdUnlock>> AdUnlocks() {
    return OfPlayer(&data::PlayerData::AdUnlocks);
}

void UpdateAdUnlock(AdUnlockType type, int id, const Shared<Price>& basePrice) {
    // The mission advances only if the rule accepts the ad, but the player is saved either way.
    if (Rules::CountUnlockAd(*PlayerData(), type, id, *basePrice, RequestResponeHandler::UtcNow())) {
        UpdateQuestResponseData({QuestKeyType::WatchAdsReward});
    }
    UpdateLocalUserData();
}

bool NotOnAdUnlock(int itemId, AdUnlockType type) {
    const auto entry = PlayerData() ? Rules::FindAdUnlock(*PlayerData(), type, itemId) : nullptr;
    // An entry with 2 ads left still blocks the item; one with 0, or no entry at all, does not.
    return !entry || entry->Amount < 1;
}

bool PayFor(const Purchase& purchase, PriceType paidWith) {
    if (paidWith == PriceType::Cash || paidWith == PriceType::Gold) {
        UpdateCurrency(PartPaidWith(purchase.Price, paidWith), purchase.Action, purchase.ActionId);
        // Whoever pays in full owes no more of the ads that they had begun to watch.
        AdUnlocks().Remove(Rules::FindAdUnlock(*PlayerData(), purchase.Kind, purchase.ItemId));
    } else if (paidWith == PriceType::Ads && purchase.Price) {
        UpdateAdUnlock(purchase.Kind, purchase.ItemId, purchase.Price);
    }
    // After payment in cash or gold the entry is gone, so this is true.
    return NotOnAdUnlock(purchase.ItemId, purchase.Kind);
}

}  // namespace net::DataManagerStatic
