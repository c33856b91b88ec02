/*
 * Hands out free gold in two ways and counts the ads that cover a shortfall. `GetFreeGold` first
 * tries the gold that only needs time, and turns to the gold for ads when that is not yet due. The
 * latter is held back by an interval between claims and a limit per day, both of which
 * `NextGoldAdTime` turns into a single time to compare with `now`.
 */
#include "data/rules/economy/free_gold.h"

#include "data/config/shop_queries.h"
#include "data/extensions/extensions.h"
#include "data/records/shop/ad_rewards.h"

namespace data::Rules {

bool IsFreeGoldDue(const PlayerData& player, DateTime now) {
    return now >= player.LastTimeGetFreeGold.AddHours(ConfigData::GetTimeCountDownFreeGoldNoAds());
}

Change GetFreeGold(const Shared<PlayerData>& player, DateTime now) {
    const auto offers = ConfigData::GetAdMobConfig();
    Change change(player);
    if (IsFreeGoldDue(*player, now)) {
        player->LastTimeGetFreeGold = now;
        change.Rewards = offers->RewardFreeGoldNoAd->RewardData;
        return change;
    }

    Require(NextGoldAdTime(*player, now) <= now, ReturnCode::LimitReceivedPerDay);
    // A claim from an earlier day counts as none, so the first of a new day stores 1.
    player->FreeGoldHaveAds = New<FreeGoldHaveAds>({GoldAdsTaken(*player, now) + 1, now});
    change.Count(QuestKeyType::WatchAdsReward);
    change.Rewards = offers->RewardFreeGold->RewardData;
    return change;
}

int GoldAdsTaken(const PlayerData& player, DateTime now) {
    const auto claims = player.FreeGoldHaveAds;
    return claims && Extensions::TheSameDayAs(claims->LastTimeClaim, now) ? claims->TotalRewardClaimed : 0;
}

DateTime NextGoldAdTime(const PlayerData& player, DateTime now) {
    const int taken = GoldAdsTaken(player, now);
    // This also covers a player without any claim, so the record read below exists.
    if (taken == 0) return now;
    // The daily limit outweighs the interval: when it is reached at 14:00, the next ad counts from
    // midnight.
    if (taken >= ConfigData::GetTotalClaimRewardFreeGoldByAds()) return now.Date().AddDays(1);
    return player.FreeGoldHaveAds->LastTimeClaim.AddHours(
        ConfigData::GetAdMobConfig()->RewardFreeGold->IntervalReceiveHour);
}

void TakeAdOffer(GetRoutineTriggerAllResponse& counters, CurrencyId currency, DateTime now) {
    auto& counter = currency == CurrencyId::Gold ? counters.MoreCurrencyGoldTrigger : counters.MoreCurrencyCashTrigger;
    const auto next = Found(ConfigData::GetMoreCurrencyDailyData(currency))->Trigger(counter, now);
    // No next counter means that the limit is reached, and the stored one is then not replaced.
    Require(static_cast<bool>(next), ReturnCode::LimitReceivedPerDay);
    next->LastTrigger = now;
    counter = next;
}

}  // namespace data::Rules
