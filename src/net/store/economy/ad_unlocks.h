#pragma once

#include "data/records/enums/economy_enums.h"
#include "data/records/shop/ad_rewards.h"
#include "data/records/values/price.h"
#include "net/layer.h"

namespace net::DataManagerStatic {

// Items whose price is a number of watched ads.

/// The player's own list of the items that still need ads.
List<Shared<AdUnlock>> AdUnlocks();
/// Counts one watched ad towards the item, and saves.
void UpdateAdUnlock(AdUnlockType type, int id, const Shared<Price>& basePrice);
/// Whether no more ads are owed for the item.
bool NotOnAdUnlock(int itemId, AdUnlockType type);

/// An item that can be had for cash, gold or ads.
struct Purchase {
    Shared<data::Price> Price;
    AdUnlockType Kind{};
    int ItemId = 0;
    String Action;  ///< With the next, the labels for analytics.
    String ActionId;
};

/// Settles a step of a purchase that has been accepted: pays, or counts the ad. True when the item is now the
/// player's, which for ads is with the last one. An item without a price costs nothing.
bool PayFor(const Purchase& purchase, PriceType paidWith);

}  // namespace net::DataManagerStatic
