#pragma once

#include "data/records/chests/chest_reward.h"
#include "data/records/player/player_data.h"
#include "data/records/quest/level_up.h"
#include "data/records/values/price.h"

/// What rewards and experience do to the player's state.
namespace data::Rules {

/// A paint, rims, a tint or a decal, which a player can also buy.
struct FinishReward {
    RewardType Type;
    List<int> PlayerData::* Owned;
    Shared<Price> (*PriceOf)(int id);
};
/// Absent for any other reward.
const FinishReward* FindFinishReward(RewardType type);

/// Marks a level-up as due, but does not raise the level.
void AddExp(PlayerData& player, int exp);

/// Adds the experience that a reward of that level stands for.
void AddLevelExp(PlayerData& player, int targetLevel);

/// What the player's experience has earned, perhaps several levels at once.
struct LevelGain {
    int Level{};
    int Exp{};  ///< What is left of it.
    /// Of all those levels, merged. They are not granted yet. A finish that the player has already is its price
    /// instead.
    List<Shared<RewardItem>> Rewards{};
};
/// The player's own level while none is due.
LevelGain LevelsDue(const PlayerData& player);
void ReachLevel(PlayerData& player, const LevelGain& gain);
/// An ad triples the cash of a level-up.
void TripleCash(const List<Shared<RewardItem>>& rewards);

/// One new line for each kind and item, in order of first occurrence, with only the quantities summed.
List<Shared<RewardItem>> MergeRewards(const List<Shared<RewardItem>>& rewards);

/// Gold, cash or showroom money; any other id changes nothing.
void AddCurrency(PlayerData& player, int currencyId, std::int64_t amount);

/// Merges the fragments into those held of the same car.
void AddBlueprint(PlayerData& player, const CarBlueprint& blueprint);

/// Goes by `Quantity`. Cars, accessories and chests are left to the caller, who has more to keep about them.
void GrantReward(PlayerData& player, const RewardItem& reward);

}  // namespace data::Rules
