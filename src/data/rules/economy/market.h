#pragma once

#include "data/records/market/market_listing.h"
#include "data/records/market/market_messages.h"
#include "data/rules/change.h"
#include "data/rules/economy/market_fees.h"

/// What trades on the players' market do to an account.
namespace data::Rules {

/// Refuses a price or a duration that the market does not take.
QuorUtils::ListingFees ListingFeesOf(const MarketSellRequestData& request);

/// Takes the goods out of the garage and the deposit out of the gold. A car takes along what it wears.
Change SellItemToMarket(const Shared<PlayerData>& player, const MarketSellRequestData& request);
/// Only the deposit: the goods are still on the market.
Change ModifyListingItem(const Shared<PlayerData>& player, const MarketSellRequestData& request);
/// Puts the goods back into the garage. The deposit is gone.
Change UnlistItemFromMarket(const Shared<PlayerData>& player, const MarketSellData& offer);
Change ClaimCurrencyFromSoldItem(const Shared<PlayerData>& player, const MarketSellData& sold);
Change BuyItemFromMarket(const Shared<PlayerData>& player, const MarketSellData& offer);

/// How many things the player can have on offer at once.
int SellSlotsOf(const PlayerData& player);
Change BuyMoreSellSlot(const Shared<PlayerData>& player);

}  // namespace data::Rules
