#pragma once

#include "data/records/player/player_data.h"

/// Which tabs of the menu the player has opened.
namespace data::Rules {

/// Works `UnlockStatus` out again from the configuration; false when that has no unlock rules.
bool RefreshUnlockStatus(const Shared<PlayerData>& player);

/// Marks the tab as open and its animation as shown. Absent for a tab without a state.
Shared<UnlockObject> MarkUnlockShown(const PlayerData& player, const String& tab);

}  // namespace data::Rules
