#pragma once

#include "data/records/player/player_data.h"

/// The shop's free gold: some needs no ad but comes back only after hours, and some is for watched ads.
namespace data::Rules {

/// How often the player has claimed it for an ad on that day.
int GoldAdsTaken(const PlayerData& player, DateTime now);

/// When the next ad can bring gold: now or earlier while one can.
DateTime NextGoldAdTime(const PlayerData& player, DateTime now);

}  // namespace data::Rules
