/*
 * Describes the battle-chest rules, the player's progress and the chest slots for the wire, and
 * decides when a slot counts as empty.
 */
#include "data/records/chests/battle_chest.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(BattleChestRewardShared, WIRE(1, Tier1), WIRE(2, Tier2), WIRE(3, Tier3));
DESCRIBE(BattleChestProgressConfig, WIRE(1, Difficulty), WIRE(2, RequiredWins), WIRE(3, OpenNowPrice),
         WIRE(4, DefaultUnlockTime), WIRE(5, ChestRewards));
DESCRIBE(BattleChestConfig, WIRE(1, ProgressConfigs), WIRE(2, ReduceWaitTimePercentForSubs), WIRE(3, Threshold));
// `Difficulty` is a plain int in this record, while the progress and slot records use
// `DifficultType`.
DESCRIBE(BattleChestReward, WIRE(1, Difficulty), WIRE(2, RewardChestIds), WIRE(3, RewardedThreshold));
DESCRIBE(BattleChestProgress, WIRE(1, Difficulty), WIRE(2, Current), WIRE(3, RewardedCounts));
DESCRIBE(BattleChestItem, WIRE(1, UnlockTime), WIRE(2, State), WIRE(3, Difficulty), WIRE(4, ChestId), WIRE(5, MapIndex),
         WIRE(6, HasPlayedAnim), WIRE(7, ChestUniqueId));
DESCRIBE(BattleChestInfo, WIRE(1, Progress), WIRE(2, ChestItems), WIRE(3, BattleChestInfoState),
         WIRE(4, HasWonFirstMatch), WIRE(5, RewardedCounts), WIRE(6, FirstTimeReceivedDaily));

}  // namespace data

bool common::TorvicExtensions::IsNull(const engine::Shared<data::BattleChestItem>& item) {
    // The pointer is tested first because the rest reads through it. An existing slot must meet
    // both conditions to count as empty: one in state `None` that still has a chest id is not
    // null, nor is one without an id in another state.
    return !item || (item->State == data::BattleChestState::None && item->ChestId.IsNullOrEmpty());
}
