#pragma once

#include "data/records/enums/economy_enums.h"
#include "data/records/record.h"
#include "data/records/values/reward_item.h"

namespace data {

struct RoutineTriggerData;

/// An ad unit's id on each platform.
struct AdUnitPlatform {
    DESCRIBED(AdUnitPlatform);

    String Android{};
    String IOS{};
};

/// A reward that can be claimed again and again.
struct AdReward {
    DESCRIBED(AdReward);

    float IntervalReceiveHour{};  ///< Between two claims.
    Shared<data::AdUnitPlatform> AdUnitPlatform{};
    List<Shared<RewardItem>> RewardData{};
    int Amount{};  ///< Claims in a day.
};

/// Free gold, with and without an ad.
struct AdMobConfig {
    DESCRIBED(AdMobConfig);

    Shared<AdReward> RewardFreeGold{};
    Shared<AdReward> RewardFreeGoldNoAd{};
    Shared<AdReward> RewardFreeAd{};
};

/// A player's claims of free gold for ads.
struct FreeGoldHaveAds {
    DESCRIBED(FreeGoldHaveAds);

    int TotalRewardClaimed{};  ///< Today.
    DateTime LastTimeClaim{};
};

struct GetFreeGoldResponseData {
    DESCRIBED(GetFreeGoldResponseData);

    List<Shared<RewardItem>> rewardItems{};
    DateTime lastTimeGetFreeGold{};
};

/// The offer to make up a shortfall of one currency by watching an ad.
struct MoreCurrencyDailyData {
    DESCRIBED(MoreCurrencyDailyData);

    int CurrencyLimit{};  ///< What one ad grants; a larger shortfall gets no offer.
    int GetAmount{};      ///< Claims in a day.
    int Cooldown{};       ///< Minutes between two claims.

    /// The record to store for a claim at `timeUTC`, or absent when the claim is refused. `triggerData` is the stored
    /// record, if any.
    Shared<RoutineTriggerData> Trigger(const Shared<RoutineTriggerData>& triggerData, DateTime timeUTC) const;
};

struct MoreCurrencyDailyByAds {
    DESCRIBED(MoreCurrencyDailyByAds);

    Shared<MoreCurrencyDailyData> DailyCash{};
    Shared<MoreCurrencyDailyData> DailyGold{};
};

struct GetMoreCurrencyRequestData {
    DESCRIBED(GetMoreCurrencyRequestData);

    CurrencyId CurrencyType{};
    int RequireAmount{};  ///< The shortfall.
};

/// A player's progress towards an item that costs several ads.
struct AdUnlock {
    DESCRIBED(AdUnlock);

    AdUnlockType adUnlockType{};
    int Id{};           ///< Of the item within its kind.
    int Amount{};       ///< Ads still to watch.
    int DailyAmount{};  ///< Ads watched today.
    DateTime LastUpdate{};
};

}  // namespace data
