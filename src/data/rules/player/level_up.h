#pragma once

#include "data/records/quest/level_up.h"
#include "data/rules/change.h"

namespace data::Rules {

/// Raises the player to the level that the experience has earned, with the rewards of all levels on the way. The menu
/// may have more to open then.
Change UpLevelAndClaimReward(const Shared<PlayerData>& player, const LevelUpRequestData& request);

}  // namespace data::Rules
