/*
 * Assigns wire numbers to the ad reward records and decides whether a daily currency claim is
 * allowed. The decision rests on the last claim's time and count, and yields either a new claim
 * record or null.
 */
#include "data/records/shop/ad_rewards.h"

#include "data/records/quest/routine_trigger.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(AdUnitPlatform, WIRE(1, Android), WIRE(2, IOS));
DESCRIBE(AdReward, WIRE(1, IntervalReceiveHour), WIRE(2, AdUnitPlatform), WIRE(3, RewardData), WIRE(4, Amount));
DESCRIBE(AdMobConfig, WIRE(1, RewardFreeGold), WIRE(2, RewardFreeGoldNoAd), WIRE(3, RewardFreeAd));
DESCRIBE(FreeGoldHaveAds, WIRE(1, TotalRewardClaimed), WIRE(2, LastTimeClaim));
DESCRIBE(GetFreeGoldResponseData, WIRE(1, rewardItems), WIRE(2, lastTimeGetFreeGold));
DESCRIBE(MoreCurrencyDailyData, WIRE(1, CurrencyLimit), WIRE(2, GetAmount), WIRE(3, Cooldown));
DESCRIBE(MoreCurrencyDailyByAds, WIRE(1, DailyCash), WIRE(2, DailyGold));
DESCRIBE(GetMoreCurrencyRequestData, WIRE(1, CurrencyType), WIRE(2, RequireAmount));
DESCRIBE(AdUnlock, WIRE(1, adUnlockType), WIRE(2, Id), WIRE(3, Amount), WIRE(4, DailyAmount), WIRE(5, LastUpdate));

// Returns a new record and leaves triggerData unchanged, so the caller has to store the result for
// the claim to count.
Shared<RoutineTriggerData> MoreCurrencyDailyData::Trigger(const Shared<RoutineTriggerData>& triggerData,
                                                          DateTime timeUTC) const {
    const auto claim = [](DateTime time, int amount) {
        auto record = New<RoutineTriggerData>();
        record->LastTrigger = time;
        record->Amount = amount;
        return record;
    };
    // The first claim ever, or on a new UTC date, restarts the count at 1 without a cooldown
    // check: one at 23:50 does not block one at 00:05.
    if (!triggerData || triggerData->LastTrigger.Date() != timeUTC.Date()) return claim(timeUTC, 1);

    const bool cooledDown = (timeUTC - triggerData->LastTrigger).TotalMinutes() >= Cooldown;
    // Cooldown is in minutes. With 30 and a GetAmount of 3, a second claim at 10:00 is followed by
    // null at 10:29 and a third claim at 10:30, then null until the date changes.
    if (!cooledDown || triggerData->Amount >= GetAmount) return nullptr;
    return claim(DateTime::UtcNow(), triggerData->Amount + 1);
}

}  // namespace data
