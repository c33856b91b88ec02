#pragma once

#include "data/records/accessories/accessory.h"
#include "data/records/cars/car_messages.h"
#include "data/records/enums/economy_enums.h"
#include "data/records/enums/return_code.h"
#include "data/records/player/player_data.h"
#include "data/records/player/profile_requests.h"
#include "data/records/shop/car_pack.h"
#include "data/records/values/price.h"
#include "data/records/workshop/workshop.h"

/// Prices, and whether the player can pay them. A check gives `OK` or the code of the refusal, and changes nothing.
namespace data::Rules {

/// Checks the part of the price that `priceType` names. Any type but cash and gold passes.
ReturnCode CheckBalance(const PlayerData& player, const Price& price, PriceType priceType);

/// The level's price in twentieths, less those that the workshop's experience has already earned.
Price WorkshopUpgradePrice(const WorkShop& workshop);

/// Goes by the designs; an absent ingredient costs nothing.
Shared<Price> FusePrice(const WorkShop& workshop, const Accessory& fused, const List<Shared<Accessory>>& ingredients);

/// The item that the player has begun to watch ads for, if they have.
Shared<AdUnlock> FindAdUnlock(const PlayerData& player, AdUnlockType type, int id);

/// How many ads the player still has to watch for the item.
int AdsLeftToUnlock(const PlayerData& player, AdUnlockType type, int id, const Price& price);

/// Whether an ad that is watched now still counts for it. Its price may limit how many do in a day.
bool CanWatchUnlockAd(const PlayerData& player, AdUnlockType type, int id, const Price& price, DateTime now);

/// Whether the pack is on offer: its rule is met and the player has the cars that it asks for, or the player has begun
/// to watch ads for it.
bool IsCarPackOnOffer(const Shared<PlayerData>& player, const CarPack& pack);

/// Whether the pack is no longer for sale to the player: each is sold once, and nobody needs another of the car that
/// everybody begins with.
bool HasCarPack(const PlayerData& player, const CarPack& pack);

/// Whether the garage has sold the player such a car, which it does only once, and they have no other one.
bool IsLastOfPack(const PlayerData& player, const CarData& car);

/// Counts one watched ad for the item; true when that was the last.
bool CountUnlockAd(PlayerData& player, AdUnlockType type, int id, const Price& price, DateTime now);

}  // namespace data::Rules
