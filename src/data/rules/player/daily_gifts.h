#pragma once

#include "data/records/player/player_data.h"
#include "data/records/quest/daily_gift.h"
#include "data/records/values/reward_item.h"

/// The calendar of daily gifts. A day is a number that `ConfigData::GetTotalDay` gives.
namespace data::Rules {

/// Where the player stands on that day, without rewards.
Shared<GetDailyGiftResponseData> DailyGiftState(const PlayerData& player, int day);

/// Copies of the rewards of the player's next claim: the backup ones when it holds a car that is owned. Null when the
/// calendar has none. The claim itself is not recorded.
List<Shared<RewardItem>> NextDailyGift(const PlayerData& player, std::string_view deviceId);

/// Gives a reward's accessory the design that fits the equipped car, where there is one.
void GetAccessoryGiftID(const PlayerData& player, RewardItem& rewardItem);

}  // namespace data::Rules
