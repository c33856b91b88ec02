#pragma once

#include "data/records/player/profile_requests.h"
#include "data/records/values/identifi_data.h"
#include "data/rules/change.h"

/// The avatars, borders and regions of a profile.
namespace data::Rules {

/// Whether the entry asks for a level, a car or a rank that the player has yet to reach.
bool IsYetToEarn(const PlayerData& player, const IdentifiData& entry);

/// In gold. The first two changes are free.
int RegionChangeCost(const PlayerData& player);

/// Buys what is not the player's yet, and puts it on.
Change BuyNewDecorateItem(const Shared<PlayerData>& player, const BuyDecorateItemRequest& request, DateTime now);

/// Gives the player the avatars of all cars in the garage.
void UnlockAvatarsOfCars(PlayerData& player);

}  // namespace data::Rules
