#pragma once

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/records/enums/economy_enums.h"
#include "data/records/market/market_listing.h"
#include "data/records/market/market_messages.h"
#include "data/records/values/price.h"
#include "net/http/api_call.h"

namespace net::DataManagerStatic {

// The players' market. The server keeps it; the store moves items and gold in and out of the player's state.

// Empty after a failure.
Task<List<Shared<MarketSellData>>> GetMarketSellData(MarketItemType marketItemType);
Task<Shared<GetMarketBuyHistoryResponseData>> GetMarketBuyHistory();
Task<Shared<GetMarketSellHistoryResponseData>> GetMarketSellHistory();
Task<List<Shared<LiveHistoryData>>> GetMarketLiveHistory();

// Absent after a failure.
ApiCall<Shared<GetMyItemSellResponseData>> GetMySellData();
/// A listed car takes its accessories with it.
ApiCall<Shared<MarketSellResponseData>> SellItemToMarket(Shared<MarketSellRequestData> request);
ApiCall<Shared<MarketSellResponseData>> ModifyListedItem(Shared<MarketSellRequestData> request);
BytesCall OnClaimCurrencyFromSoldItem(Shared<MarketSellRequestData> request);
ApiCall<Shared<MarketBuyResponseData>> BuyItemFromMarket(Shared<MarketBuyRequestData> request);

/// Puts the offer's goods back into the garage.
BytesCall OnUnListItemFromMarket(Shared<MarketSellRequestData> request, Shared<MarketSellData> offer);
BytesCall BuyMoreSellSlot();

/// Whether the player owns the car that it fits.
bool CanUseThisAccessory(const Shared<AccessoryData>& accessoryData);
/// For developers.
BytesCall GetAccessToMarket();

}  // namespace net::DataManagerStatic
