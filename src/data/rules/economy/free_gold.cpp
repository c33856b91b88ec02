#include "data/rules/economy/free_gold.h"

#include "data/config/shop_queries.h"
#include "data/extensions/extensions.h"
#include "data/records/shop/ad_rewards.h"

namespace data::Rules {

int GoldAdsTaken(const PlayerData& player, DateTime now) {
    const auto claims = player.FreeGoldHaveAds;
    return claims && Extensions::TheSameDayAs(claims->LastTimeClaim, now) ? claims->TotalRewardClaimed : 0;
}

DateTime NextGoldAdTime(const PlayerData& player, DateTime now) {
    const int taken = GoldAdsTaken(player, now);
    if (taken == 0) return now;
    if (taken >= ConfigData::GetTotalClaimRewardFreeGoldByAds()) return now.Date().AddDays(1);
    return player.FreeGoldHaveAds->LastTimeClaim.AddHours(
        ConfigData::GetAdMobConfig()->RewardFreeGold->IntervalReceiveHour);
}

}  // namespace data::Rules
