/*
 * Numbers the fields of the market's requests and responses for the wire. The listing, bill and
 * feed records that they carry are numbered in market_listing.cpp.
 */
#include "data/records/market/market_messages.h"

#include "data/records/market/market_listing.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(GetMarketSellDataRequestData, WIRE(1, MarketItemType));
DESCRIBE(GetMarketSellDataResponseData, WIRE(1, MarketItemType), WIRE(2, MarketSellDatas));
// Described although it has no fields, so the request carries nothing but its type.
DESCRIBE(GetMyItemSellRequestData);
DESCRIBE(GetMyItemSellResponseData, WIRE(1, MySellData));
DESCRIBE(MarketSellRequestData, WIRE(1, MarketItemType), WIRE(2, ItemInstanceId), WIRE(3, Price), WIRE(4, SlotIndex),
         WIRE(5, ReceiveAmount), WIRE(6, ListingDuration));
DESCRIBE(MarketSellResponseData, WIRE(1, MarketSellData));
DESCRIBE(MarketBuyRequestData, WIRE(1, MarketItemType), WIRE(2, SellerId), WIRE(3, SlotIndex));
DESCRIBE(MarketBuyResponseData, WIRE(1, MarketBillData));
DESCRIBE(GetMarketSellHistoryResponseData, WIRE(1, MarketBillDatas));
DESCRIBE(GetMarketBuyHistoryResponseData, WIRE(1, MarketBillDatas));
// The elements are LiveHistoryData lines, not bills as the field's name suggests.
DESCRIBE(MarketLiveHistoryResponseData, WIRE(1, MarketBillData));

}  // namespace data
