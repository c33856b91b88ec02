#pragma once

#include "data/records/enums/return_code.h"
#include "data/records/player/player_data.h"
#include "data/records/player/profile_requests.h"
#include "data/records/values/identifi_data.h"

/// The avatars, borders and regions of a profile. Whatever the player owns can be worn for nothing.
namespace data::Rules {

/// In gold. The first two changes of region are free, and so is what the player owns.
int DecorationCost(const PlayerData& player, const BuyDecorateItemRequest& request);

/// Also true for an item that has neither a price nor a condition.
bool OwnsDecoration(const PlayerData& player, const BuyDecorateItemRequest& request);

/// `OK`, or why the player can neither wear nor buy it: it is unknown, has yet to be earned, or costs too much.
ReturnCode CheckDecoration(const PlayerData& player, const BuyDecorateItemRequest& request);

/// Puts on what the player has paid for, which is then owned.
void WearDecoration(PlayerData& player, const BuyDecorateItemRequest& request);

}  // namespace data::Rules
