#pragma once

#include <string>

#include "data/layer.h"
#include "data/records/enums/progression_enums.h"
#include "engine/core/string.h"

/// What the screens and the store both work out from the chests' design.
namespace data::QuorUtils {

// A battle chest's countdown is the product of these two. Both are 0 without a configuration.
/// In hours.
double GetDefaultUnlockDurationFromDifficulty(DifficultType chestDifficulty);
double GetBattleChestWaitTimeModifier();

/// An unknown chest logs an error.
std::string GetChestNameInEnglish(const String& chestId);

}  // namespace data::QuorUtils
