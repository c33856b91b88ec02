/*
 * Declares the messages for browsing, selling and buying on the market and for reading its
 * histories. Requests name a listing by kind, seller or slot, and responses bring back whole
 * listings or bills.
 */
#pragma once

#include "data/records/enums/economy_enums.h"
#include "data/records/record.h"
#include "data/records/values/price.h"

namespace data {

// The messages hold these through Shared, so the declarations do here; code that looks inside them
// needs market_listing.h.
struct LiveHistoryData;
struct MarketBillData;
struct MarketSellData;

/// Asks for the listings of one kind.
struct GetMarketSellDataRequestData {
    DESCRIBED(GetMarketSellDataRequestData);

    data::MarketItemType MarketItemType{};
};

struct GetMarketSellDataResponseData {
    DESCRIBED(GetMarketSellDataResponseData);

    data::MarketItemType MarketItemType{};
    List<Shared<MarketSellData>> MarketSellDatas{};
};

// Has no player id or filter.
struct GetMyItemSellRequestData {
    DESCRIBED(GetMyItemSellRequestData);
};

/// The player's own listings.
struct GetMyItemSellResponseData {
    DESCRIBED(GetMyItemSellResponseData);

    List<Shared<MarketSellData>> MySellData{};
};

/// Lists an item, changes or withdraws the listing, or collects its gold.
struct MarketSellRequestData {
    DESCRIBED(MarketSellRequestData);

    // No field names which of these actions is meant.
    data::MarketItemType MarketItemType{};
    String ItemInstanceId{};
    Shared<data::Price> Price{};
    int SlotIndex{};
    Shared<data::Price> ReceiveAmount{};
    int ListingDuration{};  ///< In hours.
};

struct MarketSellResponseData {
    DESCRIBED(MarketSellResponseData);

    Shared<data::MarketSellData> MarketSellData{};
};

// Seller and slot pick out the listing. The request carries no price, so the buyer's idea of it is
// not part of the message.
struct MarketBuyRequestData {
    DESCRIBED(MarketBuyRequestData);

    data::MarketItemType MarketItemType{};
    String SellerId{};
    int SlotIndex{};
};

struct MarketBuyResponseData {
    DESCRIBED(MarketBuyResponseData);

    // The bill contains the listing, so the bought item is reached through its MarketSellData.
    Shared<data::MarketBillData> MarketBillData{};
};

// Has the same layout as the buying history; only the type tells the two apart.
struct GetMarketSellHistoryResponseData {
    DESCRIBED(GetMarketSellHistoryResponseData);

    List<Shared<MarketBillData>> MarketBillDatas{};
};

struct GetMarketBuyHistoryResponseData {
    DESCRIBED(GetMarketBuyHistoryResponseData);

    List<Shared<MarketBillData>> MarketBillDatas{};
};

/// The feed of recent trades.
struct MarketLiveHistoryResponseData {
    DESCRIBED(MarketLiveHistoryResponseData);

    List<Shared<LiveHistoryData>> MarketBillData{};
};

}  // namespace data
