#pragma once

#include "data/records/chests/battle_chest.h"

/// What the countdown of a battle chest comes to. The slots show it, and the server charges by it.
namespace data::Rules {

/// In hours, with everything that shortens it.
double BattleChestUnlockHours(DifficultType difficulty);
DateTime BattleChestReadyTime(const BattleChestItem& chest);

/// In gold, to open the chest now: in whole tenths of the full price, by how much of the wait is left.
int BattleChestOpenNowPrice(const BattleChestItem& chest, DateTime now);

}  // namespace data::Rules
