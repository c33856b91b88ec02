#pragma once

#include "data/records/record.h"

namespace data {

struct DailyGiftReward;
struct RewardItem;

/// The calendars of daily gifts. Past their end, the fourth week repeats.
struct DailyGiftConfig {
    DESCRIBED(DailyGiftConfig);

    List<Shared<DailyGiftReward>> Rewards{};
    List<Shared<DailyGiftReward>> BackupRewards{};   ///< Stands in where a gift holds a car that the player owns.
    List<Shared<DailyGiftReward>> OfflineRewards{};  ///< While there is no connection.
};

/// The gifts of one day.
struct DailyGiftReward {
    DESCRIBED(DailyGiftReward);

    List<Shared<RewardItem>> Rewards{};
};

/// Where the player stands in the calendar.
struct GetDailyGiftResponseData {
    DESCRIBED(GetDailyGiftResponseData);

    int RewardDay{};                     ///< Days claimed before today, which is the index of today's gift.
    bool Claimed{};                      ///< Today's.
    List<Shared<RewardItem>> Rewards{};  ///< What a claim gave.
    /// What each day of the last week gave, by its number in the calendar. Only the device keeps it.
    Dictionary<int, Shared<DailyGiftReward>> Given{};
    int Day{};  ///< For which the server has granted a claim, counted from 1 January 2024.
};

/// A state of the calendar, for the server.
struct DailyGiftRequest {
    DESCRIBED(DailyGiftRequest);

    int RewardDay{};
    bool Claimed{};
    int DayClaim{};
};

/// Claims a daily gift. Only a claim made offline fills it in.
struct ClaimDailyGiftsRequestData {
    DESCRIBED(ClaimDailyGiftsRequestData);

    /// The calendar entry for `Day`: from day 28 on, the third week repeats.
    int GetCurrent() const { return Day < 28 ? Day : Day % 7 + 14; }

    int Day{};  ///< Counted from 1 January 2024.
    DateTime Date{};
    String DataVersion{};
    List<Shared<RewardItem>> rewardItems{};
};

}  // namespace data
