#pragma once

#include "data/records/market/market_listing.h"
#include "engine/core/described.h"
#include "menu/market/open.h"

namespace menu {

/// The orders in which the market lists things.
enum class MarketLayerSortingType {
    Default,
    PriceDecrease,
    PriceAscending,
    RarityDecrease,
    RarityAscending,
    PowerDecrease,
    PowerAscending,
    ClassDecrease,
    ClassAscending,
};
DESCRIBED_ENUM(MarketLayerSortingType);

/// Each gives a new list, in which equal items keep their order.
namespace ListingOrder {

/// `carClass` is that of the player's car, for which the default order of cars is made.
List<Shared<MarketSellData>> SortingHandle(const List<Shared<MarketSellData>>& listings, MarketLayerSortingType type,
                                           CarCategory carClass);

/// Nine at a time, shuffled: cars of the player's class and the ones below, of changing quality and type. Those of no
/// known class, quality or type come last. Up to nine stay as they are.
List<Shared<MarketSellData>> CarSortingDefault(const List<Shared<MarketSellData>>& listings, CarCategory carClass);

/// What can be put up: what is locked comes last, and cars come before accessories of the same rank.
List<MarketInventoryData> SortListInventoryData(const List<MarketInventoryData>& items, MarketLayerSortingType type);

}  // namespace ListingOrder

}  // namespace menu
