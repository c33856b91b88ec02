#pragma once

#include "data/records/chests/chest_messages.h"
#include "data/records/chests/chest_reward.h"
#include "data/records/player/player_data.h"

/// What the device has drawn by itself. Only the draw's choices, rolls and instance ids are taken from it, and each
/// function is null when no draw of the design's can have made them.
namespace data::Rules {

/// The contents of free chests that were opened offline.
List<Shared<ChestReward>> AcceptChestRewards(const PlayerData& player, const OpenChestRequestData& opened);

/// A car that was made of fragments.
Shared<CarData> AcceptMergedCar(const CarData& drawn);

}  // namespace data::Rules
