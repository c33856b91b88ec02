#pragma once

#include "data/records/player/player_data.h"

namespace data::Rules {

/// Takes out what device and server each note by a clock of their own, or in an order of their own.
void LevelOut(PlayerData& player, DateTime now);

/// Whether both records say the same of the player, apart from that.
bool IsSameState(const Shared<PlayerData>& one, const Shared<PlayerData>& other, DateTime now);

}  // namespace data::Rules
