#pragma once

#include "data/layer.h"
#include "data/records/chests/chest_config.h"
#include "data/records/enums/progression_enums.h"
#include "engine/core/string.h"

/// What the screens and the store both work out from the chests' design.
namespace data::QuorUtils {

// A battle chest's countdown is the product of these two. Both are 0 without a configuration.
/// In hours.
double GetDefaultUnlockDurationFromDifficulty(DifficultType chestDifficulty);
double GetBattleChestWaitTimeModifier();

/// In gold; 0 without a configuration.
int GetDefaultOpenPriceFromDifficulty(DifficultType chestDifficulty);
/// The battle chest that wins at the difficulty earn with a car of the tier. Empty when there is none.
String GetBattleChestId(DifficultType difficulty, int tierId);

/// 0 for a branch that the chest's draw lacks.
float GetGachaRandomRate(GachaRandomType randomType, const Shared<ChestItem>& chestItem);

}  // namespace data::QuorUtils
