#pragma once

#include "data/records/player/player_data.h"
#include "data/records/quest/daily_gift.h"
#include "data/records/values/reward_item.h"

/// The calendar of daily gifts. A day is a number that `ConfigData::GetTotalDay` gives.
namespace data::Rules {

/// Where the player stands on that day, without rewards.
Shared<GetDailyGiftResponseData> DailyGiftState(const PlayerData& player, int day);

/// Copies of the gifts of a day of the player's calendar, counted from 1. A day with a car that the player owns has its
/// backup gifts, unless it was that day's own. Null when the calendar has none.
List<Shared<RewardItem>> DailyGiftOf(const PlayerData& player, int day);

/// Those of the player's next claim, with new instance ids. The claim itself is not recorded.
List<Shared<RewardItem>> NextDailyGift(const PlayerData& player, std::string_view deviceId);

/// Gives a reward's accessory the design that fits the equipped car, where there is one.
void GetAccessoryGiftID(const PlayerData& player, RewardItem& rewardItem);

}  // namespace data::Rules
