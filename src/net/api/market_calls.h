#pragma once

#include "data/records/market/market_messages.h"
#include "net/http/api_call.h"

/// The players' market. None of these works offline.
namespace net::ApiManager {

/// A `GetMarketSellDataResponseData`.
BytesCall GetMarketSellData(Shared<GetMarketSellDataRequestData> request);
/// A `GetMarketBuyHistoryResponseData`.
BytesCall GetMarketBuyHistory();
/// A `GetMarketSellHistoryResponseData`.
BytesCall GetMarketSellHistory();
/// A list of `LiveHistoryData`.
BytesCall GetMarketLiveHistory();
/// A `GetMyItemSellResponseData`.
BytesCall GetMySellData();

/// A `MarketSellResponseData`.
BytesCall SellItemToMarket(Shared<MarketSellRequestData> request);
/// A `MarketSellResponseData`.
BytesCall ModifyListedItem(Shared<MarketSellRequestData> request);
BytesCall UnlistItemFromMarket(Shared<MarketSellRequestData> request);
/// A `MarketBillData`.
BytesCall ClaimCurrencyFromSoldItem(Shared<MarketSellRequestData> request);
/// A `MarketBuyResponseData`.
BytesCall BuyItemFromMarket(Shared<MarketBuyRequestData> request);
BytesCall BuyMoreSellSlot();

}  // namespace net::ApiManager
