#pragma once

#include "data/records/enums/economy_enums.h"
#include "data/records/enums/progression_enums.h"
#include "data/records/record.h"

namespace data {

/// Chest ids by the tier of the equipped car.
struct BattleChestRewardShared {
    DESCRIBED(BattleChestRewardShared);

    List<String> Tier1{};
    List<String> Tier2{};
    List<String> Tier3{};
};

/// How battle chests are earned and opened at one difficulty.
struct BattleChestProgressConfig {
    DESCRIBED(BattleChestProgressConfig);

    DifficultType Difficulty{};
    int RequiredWins{};          ///< On one map, for one chest.
    int OpenNowPrice{};          ///< In gold, before the countdown starts.
    double DefaultUnlockTime{};  ///< The countdown, in hours.
    Shared<BattleChestRewardShared> ChestRewards{};
};

/// The rules for the chests that wins in the non-linear campaign earn.
struct BattleChestConfig {
    DESCRIBED(BattleChestConfig);

    List<Shared<BattleChestProgressConfig>> ProgressConfigs{};  ///< In the order of `DifficultType`.
    int ReduceWaitTimePercentForSubs{};                         ///< Shortens every countdown.
    int Threshold{};
};

/// The chests that a race can grant at one difficulty.
struct BattleChestReward {
    DESCRIBED(BattleChestReward);

    int Difficulty{};
    List<String> RewardChestIds{};
    int RewardedThreshold{};
};

/// A player's wins on one map at one difficulty.
struct BattleChestProgress {
    DESCRIBED(BattleChestProgress);

    DifficultType Difficulty{};
    int Current{};         ///< Wins towards the next chest.
    int RewardedCounts{};  ///< Chests earned here.
};

/// One of a player's chest slots. A new one is empty.
struct BattleChestItem {
    DESCRIBED(BattleChestItem);

    DateTime UnlockTime = DateTime::UtcNow();  ///< When the countdown started.
    BattleChestState State = BattleChestState::None;
    DifficultType Difficulty{};
    String ChestId = "";
    int MapIndex{};
    bool HasPlayedAnim{};  ///< Whether its drop has been shown.
    String ChestUniqueId = "";
};

/// A player's battle chests.
struct BattleChestInfo {
    DESCRIBED(BattleChestInfo);

    /// By map index in decimal, then by difficulty.
    Dictionary<String, List<Shared<BattleChestProgress>>> Progress{};
    List<Shared<BattleChestItem>> ChestItems{};  ///< The slots.
    int BattleChestInfoState{};                  ///< At least 1 once the player has taken part.
    bool HasWonFirstMatch{};
    int RewardedCounts{};  ///< Chests earned so far.
    DateTime FirstTimeReceivedDaily{};
};

}  // namespace data

namespace common::TorvicExtensions {
/// Whether the slot is absent or holds no chest.
bool IsNull(const Shared<data::BattleChestItem>& item);
}  // namespace common::TorvicExtensions
