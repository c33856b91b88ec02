#include "net/store/economy/market.h"

#include "common/text/json_builder.h"
#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/api/api_list.h"
#include "data/records/cars/car.h"
#include "data/records/enums/return_code.h"
#include "data/records/quest/collection.h"
#include "data/records/quest/quest_config.h"
#include "net/api/developer_calls.h"
#include "net/api/market_calls.h"
#include "net/store/account/account.h"
#include "net/store/economy/currency.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/progress/collection.h"
#include "net/store/progress/quests.h"
#include "net/store/state.h"
#include "services/events/market_events.h"
#include "services/events/player_events.h"

namespace net::DataManagerStatic {
namespace {

/// The design ids of what is traded, as the label for analytics.
String TradeLabel(const MarketSellData& goods) {
    JsonBuilder label;
    if (goods.CarData) {
        label.Append("car", goods.CarData->Id);
        for (const auto& accessory : goods.AttachedAccessories) label.Append("accessory", accessory->itemId);
    } else if (goods.AccessoryData) {
        label.Append("accessory", goods.AccessoryData->itemId);
    }
    return label.Build();
}

String NameOfGoods(const MarketSellData& goods) {
    const auto nameOf = [](const auto& design) { return design ? design->Name : String(); };
    if (goods.CarData) return nameOf(ConfigData::GetCarById(goods.CarData->Id));
    return goods.AccessoryData ? nameOf(ConfigData::GetAccessoryById(goods.AccessoryData->itemId)) : String();
}

void SendMarketLiveHistory(const Shared<MarketSellData>& listing, LiveHistoryType type) {
    if (!listing || !listing->Price) return;
    Tell(EventManager::SendMarketLiveHistory,
         New<LiveHistoryData>({PlayerData()->NickName, type, NameOfGoods(*listing), listing->Price->GetIntPrice(),
                               listing->Price->GetCurrencyId()}));
}

/// Gives what has left the garage.
MarketSellData TakeOutOfGarage(const MarketSellRequestData& request) {
    MarketSellData goods;
    if (request.MarketItemType == MarketItemType::Accessory) {
        goods.AccessoryData = GetAccessoryDataByInstanceId(request.ItemInstanceId);
        RemoveAccessoryDatas({goods.AccessoryData});
    } else if ((goods.CarData = GetCarDataById(request.ItemInstanceId))) {
        goods.AttachedAccessories = GetListAccessoryEquipOnCar(request.ItemInstanceId);
        RemoveAccessoryDatas(goods.AttachedAccessories);
        RemoveCarData({goods.CarData});
    }
    return goods;
}

template <class Record>
Task<Shared<Record>> FetchOrEmpty(BytesCall call) {
    auto record = co_await Fetch<Record>(call);
    co_return Ensure(record);
}

/// Takes over what the server has of the player, and of the quests that count trades.
Task<> TakeServersWord() {
    if (!co_await GetPlayerDataAndOverride()) co_return;

    UpdateCarCollection(CarDataOwnerList());
    UpdateAccessoryCollection(AccessoryDataOwnerList());
    UpdateListAccessoryData();
    UpdateLocalUserData();
    Account()._getQuestsResponse = nullptr;
    co_await GetQuestData();
    Tell(EventManager::SetGoldText, static_cast<float>(CurrentGold()));
    Tell(EventManager::OnUnlistCarFromMarketFailed);  // The sell slots are fetched again.
}

/// When nobody answers a trade, the server may have made it all the same.
BytesCall Trade(BytesCall call) {
    const auto reply = co_await call;
    if (!reply) co_await TakeServersWord();
    co_return reply;
}

}  // namespace

Task<List<Shared<MarketSellData>>> GetMarketSellData(MarketItemType marketItemType) {
    const auto listings = co_await FetchOrEmpty<GetMarketSellDataResponseData>(
        ApiManager::GetMarketSellData(New<GetMarketSellDataRequestData>({marketItemType})));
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
    co_return listings ? MakeReply(ReturnCode::OK, listings) : nullptr;
}

ApiCall<Shared<MarketSellResponseData>> SellItemToMarket(Shared<MarketSellRequestData> request,
                                                         Shared<Price> depositFee) {
    const auto reply = co_await Trade(ApiManager::SellItemToMarket(request));
    const auto listed = DataOf<Shared<MarketSellResponseData>>(reply);
    if (!listed) co_return nullptr;

    SendMarketLiveHistory(listed->MarketSellData, LiveHistoryType::Listed);
    UpdateCurrency(depositFee, ApiList::SellItemToMarket, TradeLabel(TakeOutOfGarage(*request)));
    UpdateQuestResponseData({QuestKeyType::MarketTransaction});
    UpdateLocalUserData();
    co_return MakeReply(reply->returnCode, listed);
}

ApiCall<Shared<MarketSellResponseData>> ModifyListedItem(Shared<MarketSellRequestData> request,
                                                         Shared<Price> depositFee) {
    const auto reply = co_await Trade(ApiManager::ModifyListedItem(request));
    const auto listed = DataOf<Shared<MarketSellResponseData>>(reply);
    if (!listed) co_return nullptr;

    UpdateCurrency(depositFee, ApiList::ModifyListingItem, "none");
    co_return MakeReply(reply->returnCode, listed);
}

BytesCall OnClaimCurrencyFromSoldItem(Shared<MarketSellRequestData> request) {
    const auto reply = co_await Trade(ApiManager::ClaimCurrencyFromSoldItem(request));
    if (IsResponseFail(reply)) co_return nullptr;

    Tell(EventManager::OnClaimCurrencyFromSoldItemSuccessLocal);
    // The bill only labels the earning, which is due even if the bill cannot be read.
    const auto bill = DataOrLog<Shared<MarketBillData>>(reply, "The bill of a sale cannot be read: ");
    const auto goods = bill && bill->MarketSellData ? *bill->MarketSellData : MarketSellData{};
    ReceiveCurrency(request->ReceiveAmount, ApiList::ClaimCurrencyFromSoldItem, TradeLabel(goods));
    co_return reply;
}

Task<Shared<MarketBuyResponseData>> BuyItemFromMarket(Shared<MarketBuyRequestData> request) {
    const auto bought = co_await Fetch<MarketBuyResponseData>(Trade(ApiManager::BuyItemFromMarket(request)));
    const auto listing = bought && bought->MarketBillData ? bought->MarketBillData->MarketSellData : nullptr;
    if (!listing) co_return bought;

    SendMarketLiveHistory(listing, LiveHistoryType::Purchased);
    AddCarData({listing->CarData});
    AddAccessoryData(listing->CarData ? listing->AttachedAccessories : List{listing->AccessoryData});
    UpdateCurrency(listing->Price, ApiList::BuyItemFromMarket, TradeLabel(*listing));
    UpdateQuestResponseData({QuestKeyType::MarketTransaction});
    Tell(EventManager::OnBuyItemFromMarketSuccessLocal, request);
    co_return bought;
}

BytesCall OnUnListItemFromMarket(Shared<MarketSellRequestData> request) {
    return Trade(ApiManager::UnlistItemFromMarket(std::move(request)));
}

void OnUnListCarFromMarketSuccess(const Shared<CarData>& carData) {
    AddCarData({carData});
}

void OnUnListAccessoryFromMarketSuccess(const Shared<AccessoryData>& accessory) {
    OnUnListAccessoryFromMarketSuccess(List{accessory});
}

void OnUnListAccessoryFromMarketSuccess(List<Shared<AccessoryData>> accessories) {
    accessories.RemoveAll([](const auto& each) { return !each || !ConfigData::GetAccessoryById(each->itemId); });
    AddAccessoryData(accessories);
}

BytesCall BuyMoreSellSlot() {
    return Trade(ApiManager::BuyMoreSellSlot());
}

void OnBuyMoreSlotSuccess(int slotPrice) {
    UpdateCurrency(New<Price>({.Gold = slotPrice}), "test", "none");
    ++PlayerData()->NumberMarketSlotBought;
    UpdateLocalUserData();
}

bool CanUseThisAccessory(const Shared<AccessoryData>& accessoryData) {
    return IsCarOwned(accessoryData->carDefaultId);
}

BytesCall GetAccessToMarket() {
    return ApiManager::UnlockAccessToMarket();
}

}  // namespace net::DataManagerStatic
