/*
 * Trades on the players' market and carries the result over into the player's state. Reads turn a
 * failure into an empty record or a null reply. Trades go through Write or Perform, which get the
 * rule that moves the goods or the money, and some of them then raise events for the screens and
 * the live history. Several replies arrive as bytes and are decoded here, so a success that cannot
 * be read has to be handled apart from a refusal.
 */
#include "net/store/economy/market.h"

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/api/api_list.h"
#include "data/records/cars/car.h"
#include "data/records/enums/return_code.h"
#include "data/records/player/player_data.h"
#include "data/rules/economy/market.h"
#include "net/api/developer_calls.h"
#include "net/api/market_calls.h"
#include "net/store/garage/cars.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "services/events/market_events.h"

namespace net::DataManagerStatic {
namespace {

// A car is looked at first, so a listing that holds both is named after the car. The name is empty
// when there are no goods or when the configuration has no design for them.
String NameOfGoods(const MarketSellData& goods) {
    const auto nameOf = [](const auto& design) { return design ? design->Name : String(); };
    if (goods.CarData) return nameOf(ConfigData::GetCarById(goods.CarData->Id));
    return goods.AccessoryData ? nameOf(ConfigData::GetAccessoryById(goods.AccessoryData->itemId)) : String();
}

void SendMarketLiveHistory(const Shared<MarketSellData>& listing, LiveHistoryType type) {
    // A history line needs an amount and a currency, so a listing without a price is left out.
    if (!listing || !listing->Price) return;
    Tell(EventManager::SendMarketLiveHistory,
         New<LiveHistoryData>({PlayerData()->NickName, type, NameOfGoods(*listing), listing->Price->GetIntPrice(),
                               listing->Price->GetCurrencyId()}));
}

/// A reply without data, for one that has not brought the goods. A success then counts as `NotFound`.
template <class T>
ApiReply<T> RefusalOf(const ApiReply<Shared<Bytes>>& reply) {
    // Null stays null, so that the caller can tell a missing answer from a refusal.
    if (!reply) return nullptr;
    return MakeReply<T>(reply->IsSuccess() ? ReturnCode::NotFound : reply->returnCode);
}

// For screens that show a list: a failed request looks the same to them as an empty market, and
// they need no null check.
template <class Record>
Task<Shared<Record>> FetchOrEmpty(BytesCall call) {
    auto record = co_await Fetch<Record>(call);
    co_return Ensure(record);
}

}  // namespace

Task<List<Shared<MarketSellData>>> GetMarketSellData(MarketItemType marketItemType) {
    const auto listings = co_await FetchOrEmpty<GetMarketSellDataResponseData>(
        ApiManager::GetMarketSellData(New<GetMarketSellDataRequestData>({marketItemType})));
    // The list needs its own Ensure, since a record that did arrive may still come without one.
    co_return Ensure(listings->MarketSellDatas);
}

Task<Shared<GetMarketBuyHistoryResponseData>> GetMarketBuyHistory() {
    return FetchOrEmpty<GetMarketBuyHistoryResponseData>(ApiManager::GetMarketBuyHistory());
}

Task<Shared<GetMarketSellHistoryResponseData>> GetMarketSellHistory() {
    return FetchOrEmpty<GetMarketSellHistoryResponseData>(ApiManager::GetMarketSellHistory());
}

Task<List<Shared<LiveHistoryData>>> GetMarketLiveHistory() {
    auto lines = DataOf<List<Shared<LiveHistoryData>>>(co_await ApiManager::GetMarketLiveHistory());
    co_return Ensure(lines);
}

ApiCall<Shared<GetMyItemSellResponseData>> GetMySellData() {
    const auto listings = co_await Fetch<GetMyItemSellResponseData>(ApiManager::GetMySellData());
    // Null stands for a failure, while a player with nothing on sale gets an OK reply. The code of
    // a refusal is not passed on.
    co_return listings ? MakeReply(ReturnCode::OK, listings) : nullptr;
}

ApiCall<Shared<MarketSellResponseData>> SellItemToMarket(Shared<MarketSellRequestData> request) {
    // Write returns the raw bytes, so the listing is decoded from them afterwards. The live
    // history is told only when that works, because its line needs the listing's name and price.
    const auto reply = co_await Write(ApiManager::SellItemToMarket(request), ApiList::SellItemToMarket,
                                      Rules::SellItemToMarket, request);
    const auto listed = DataOf<Shared<MarketSellResponseData>>(reply);
    if (!listed) co_return RefusalOf<Shared<MarketSellResponseData>>(reply);

    SendMarketLiveHistory(listed->MarketSellData, LiveHistoryType::Listed);
    co_return MakeReply(reply->returnCode, listed);
}

ApiCall<Shared<MarketSellResponseData>> ModifyListedItem(Shared<MarketSellRequestData> request) {
    const auto reply = co_await Write(ApiManager::ModifyListedItem(request), ApiList::ModifyListingItem,
                                      Rules::ModifyListingItem, request);
    const auto listed = DataOf<Shared<MarketSellResponseData>>(reply);
    // Unlike a new listing, a changed one adds no line to the live history.
    co_return listed ? MakeReply(reply->returnCode, listed) : RefusalOf<Shared<MarketSellResponseData>>(reply);
}

BytesCall OnClaimCurrencyFromSoldItem(Shared<MarketSellRequestData> request) {
    return Perform(ApiManager::ClaimCurrencyFromSoldItem(request), [=](const auto& paid) {
        Tell(EventManager::OnClaimCurrencyFromSoldItemSuccessLocal);
        // The bill names what was sold. The earning is due even if it cannot be read.
        const auto bill = DataOrLog<Shared<MarketBillData>>(paid, "The bill of a sale cannot be read: ");
        // A copy, so that filling in the amount below leaves the decoded bill alone. An unreadable
        // bill gives an empty sale, which still carries the money but names no goods.
        auto sold = bill && bill->MarketSellData ? *bill->MarketSellData : MarketSellData{};
        // The bill's own amount comes first. The request's is used only where the bill has none,
        // so the caller should fill it in.
        if (!sold.ReceiveAmount) sold.ReceiveAmount = request->ReceiveAmount;
        Announce(Rules::ClaimCurrencyFromSoldItem(PlayerData(), sold), ApiList::ClaimCurrencyFromSoldItem);
    });
}

ApiCall<Shared<MarketBuyResponseData>> BuyItemFromMarket(Shared<MarketBuyRequestData> request) {
    // Stays null unless the reply holds a listing, and so decides the result below. The coroutine
    // waits for Perform before it reads this, which is why the lambda can capture it by reference.
    Shared<MarketBuyResponseData> bought;
    const auto answer = co_await Perform(ApiManager::BuyItemFromMarket(request), [&](const auto& reply) {
        const auto data = DataOf<Shared<MarketBuyResponseData>>(reply);
        const auto listing = data && data->MarketBillData ? data->MarketBillData->MarketSellData : nullptr;
        // Without a listing there is nothing to hand over, so neither the player nor the screens
        // are told, and a success becomes NotFound.
        if (!listing) return;
        bought = data;

        // The purchase is applied before the events go out, so that their listeners find the goods
        // with the player.
        Announce(Rules::BuyItemFromMarket(PlayerData(), *listing), ApiList::BuyItemFromMarket);
        SendMarketLiveHistory(listing, LiveHistoryType::Purchased);
        Tell(EventManager::OnBuyItemFromMarketSuccessLocal, request);
    });
    co_return bought ? MakeReply(answer->returnCode, bought) : RefusalOf<Shared<MarketBuyResponseData>>(answer);
}

// The goods come from the offer and not from the reply, so the offer must not be null and must be
// the listing that the request names. The lambda holds a share of it until the answer arrives.
BytesCall OnUnListItemFromMarket(Shared<MarketSellRequestData> request, Shared<MarketSellData> offer) {
    return Perform(ApiManager::UnlistItemFromMarket(std::move(request)),
                   [=] { Announce(Rules::UnlistItemFromMarket(PlayerData(), *offer), ApiList::UnlistItemFromMarket); });
}

BytesCall BuyMoreSellSlot() {
    return Perform(ApiManager::BuyMoreSellSlot(),
                   [] { Announce(Rules::BuyMoreSellSlot(PlayerData()), "test"); });  // Reports know it by this name.
}

// The accessory must not be null.
bool CanUseThisAccessory(const Shared<AccessoryData>& accessoryData) {
    return IsCarOwned(accessoryData->carDefaultId);
}

// Sends the request alone and changes nothing in the player's state.
BytesCall GetAccessToMarket() {
    return ApiManager::UnlockAccessToMarket();
}

}  // namespace net::DataManagerStatic
