#pragma once

#include "data/records/chests/chest_reward.h"
#include "data/records/player/player_data.h"
#include "data/records/quest/level_up.h"

/// What rewards and experience do to the player's state.
namespace data::Rules {

/// Marks a level-up as due, but does not raise the level.
void AddExp(PlayerData& player, int exp);

/// Adds the experience that a reward of that level stands for.
void AddLevelExp(PlayerData& player, int targetLevel);

/// Raises the level by one and gives that level's rewards, which are not granted yet. Absent when none is due.
Shared<LevelUpReward> RaiseLevel(PlayerData& player);

/// Gold, cash or showroom money; any other id changes nothing.
void AddCurrency(PlayerData& player, int currencyId, std::int64_t amount);

/// Merges the fragments into those held of the same car.
void AddBlueprint(PlayerData& player, const CarBlueprint& blueprint);

/// Goes by `Quantity`. Cars, accessories and chests are left to the caller, who has more to keep about them.
void GrantReward(PlayerData& player, const RewardItem& reward);

}  // namespace data::Rules
