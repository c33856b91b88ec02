#include "net/api/market_calls.h"

#include "net/api/call_sequence.h"

namespace net::ApiManager {

BytesCall GetMarketSellData(Shared<GetMarketSellDataRequestData> request) {
    return Call<Shared<Bytes>>(PostProtobuf(ApiList::GetMarketSellData, request));
}

BytesCall GetMarketBuyHistory() {
    return Call<Shared<Bytes>>(Get(ApiList::GetBuyHistory));
}

BytesCall GetMarketSellHistory() {
    return Call<Shared<Bytes>>(Get(ApiList::GetSellHistory));
}

BytesCall GetMarketLiveHistory() {
    return Call<Shared<Bytes>>(Get(ApiList::GetMarketLiveHistory));
}

BytesCall GetMySellData() {
    return Call<Shared<Bytes>>(Get(ApiList::GetMySellData));
}

BytesCall SellItemToMarket(Shared<MarketSellRequestData> request) {
    return Call<Shared<Bytes>>(PostProtobuf(ApiList::SellItemToMarket, request).OnTap());
}

BytesCall ModifyListedItem(Shared<MarketSellRequestData> request) {
    return Call<Shared<Bytes>>(PostProtobuf(ApiList::ModifyListingItem, request).OnChoice());
}

BytesCall UnlistItemFromMarket(Shared<MarketSellRequestData> request) {
    return Call<Shared<Bytes>>(PostProtobuf(ApiList::UnlistItemFromMarket, request).OnTap());
}

BytesCall ClaimCurrencyFromSoldItem(Shared<MarketSellRequestData> request) {
    return Call<Shared<Bytes>>(PostProtobuf(ApiList::ClaimCurrencyFromSoldItem, request).OnTap());
}

BytesCall BuyItemFromMarket(Shared<MarketBuyRequestData> request) {
    return Call<Shared<Bytes>>(PostProtobuf(ApiList::BuyItemFromMarket, request).OnTap());
}

BytesCall BuyMoreSellSlot() {
    return Call<Shared<Bytes>>(Post(ApiList::BuyMoreSellSlot).OnTap());
}

}  // namespace net::ApiManager
