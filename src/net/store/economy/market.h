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
ApiCall<Shared<MarketSellResponseData>> SellItemToMarket(Shared<MarketSellRequestData> request,
                                                         Shared<Price> depositFee);
ApiCall<Shared<MarketSellResponseData>> ModifyListedItem(Shared<MarketSellRequestData> request,
                                                         Shared<Price> depositFee);
/// Credits the request's `ReceiveAmount`.
BytesCall OnClaimCurrencyFromSoldItem(Shared<MarketSellRequestData> request);
Task<Shared<MarketBuyResponseData>> BuyItemFromMarket(Shared<MarketBuyRequestData> request);

/// After a success, put the items back with the three below.
BytesCall OnUnListItemFromMarket(Shared<MarketSellRequestData> request);
void OnUnListCarFromMarketSuccess(const Shared<CarData>& carData);
void OnUnListAccessoryFromMarketSuccess(const Shared<AccessoryData>& accessory);
/// Those without a design are dropped, from the caller's list too.
void OnUnListAccessoryFromMarketSuccess(List<Shared<AccessoryData>> accessories);

/// After a success, call `OnBuyMoreSlotSuccess` with the gold that was asked.
BytesCall BuyMoreSellSlot();
void OnBuyMoreSlotSuccess(int slotPrice);

/// Whether the player owns the car that it fits.
bool CanUseThisAccessory(const Shared<AccessoryData>& accessoryData);
/// For developers.
BytesCall GetAccessToMarket();

}  // namespace net::DataManagerStatic
