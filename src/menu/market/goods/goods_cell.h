#pragma once

#include "data/records/market/market_listing.h"
#include "menu/shared/item_popups/trade_cell.h"

namespace menu {

/// Shows what is on offer, with what a car wears counted in, and its price.
void ShowGoods(CarOrAccessoryCellItem& cell, const MarketSellData& listing);

}  // namespace menu
