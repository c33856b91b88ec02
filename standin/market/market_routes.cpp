// The players' market.

#include "data/rules/economy/market.h"
#include "standin/market/resident_traders.h"
#include "standin/market/trading.h"
#include "standin/other_players.h"
#include "standin/routes/routes.h"

namespace standin {
namespace {

/// Without the ids by which the seller's device could be played.
Shared<MarketSellData> AsOthersSee(const Shared<MarketSellData>& offer) {
    const auto disguise = [](const auto& part) {
        part->instanceId = PublicInstanceId(part->instanceId);
        part->carDataEquipId = PublicInstanceId(part->carDataEquipId);
    };
    if (offer->CarData) offer->CarData->InstanceID = PublicInstanceId(offer->CarData->InstanceID);
    for (const auto& part : offer->AttachedAccessories) disguise(part);
    if (offer->AccessoryData) disguise(offer->AccessoryData);
    return offer;
}

Shared<Bytes> GetOffers(Call& call, const GetMarketSellDataRequestData& request) {
    MarketBooks books(call.Store);
    books.NoteLook(call.Caller->Id(), request.MarketItemType);
    const auto others = books.Running(request.MarketItemType).Where([&](const auto& offer) {
        return offer->SellerId != call.Caller->Id();
    });
    return Wire(New<GetMarketSellDataResponseData>({request.MarketItemType, others.Select(AsOthersSee)}));
}

Shared<Bytes> GetOwnOffers(Call& call) {
    return Wire(New<GetMyItemSellResponseData>({MarketBooks(call.Store).OffersOf(call.Caller->Id())}));
}

Shared<Bytes> GetPurchases(Call& call) {
    return Wire(New<GetMarketBuyHistoryResponseData>({MarketBooks(call.Store).PurchasesOf(call.Caller->Id())}));
}

Shared<Bytes> GetSales(Call& call) {
    return Wire(New<GetMarketSellHistoryResponseData>({MarketBooks(call.Store).SalesOf(call.Caller->Id())}));
}

Shared<Bytes> GetNews(Call& call) {
    return Wire(MarketBooks(call.Store).News());
}

Shared<Bytes> PutUp(Call& call, const MarketSellRequestData& request) {
    return Wire(New<MarketSellResponseData>({Trading::PutUp(call.Store, *call.Caller, request)}));
}

Shared<Bytes> PutUpAgain(Call& call, const MarketSellRequestData& request) {
    return Wire(New<MarketSellResponseData>({Trading::PutUpAgain(call.Store, *call.Caller, request)}));
}

void TakeBack(Call& call, const MarketSellRequestData& request) {
    Trading::TakeBack(call.Store, *call.Caller, request);
}

Shared<Bytes> Buy(Call& call, const MarketBuyRequestData& request) {
    return Wire(New<MarketBuyResponseData>({Trading::Buy(call.Store, *call.Caller, request)}));
}

Shared<Bytes> Collect(Call& call, const MarketSellRequestData& request) {
    return Wire(Trading::Collect(call.Store, *call.Caller, request.SlotIndex));
}

/// The route, run after the other players have made the trades that have become due.
Route AfterTheOthers(Route route) {
    route.Run = [run = std::move(route.Run)](Call& call) {
        MarketBooks books(call.Store);
        Trading::TellOfEnded(books, call.Store);
        if (const auto plan = call.Design.Scheduler()) ResidentTraders::CatchUp(call.Store, *plan);
        return run(call);
    };
    return route;
}

void BuySellSlot(Account& account) {
    account.Keep(Rules::BuyMoreSellSlot(account.Player));
}

}  // namespace

Routes MarketRoutes() {
    // Replies to reads are not kept: they can be long, and a repeat has to note anew what the buyer has seen.
    const auto read = [](std::string_view path, auto function) {
        return On(path, function, Access::Player, ReplyForm::Fresh);
    };
    Routes routes{
        read(ApiList::GetMarketSellData, GetOffers),  read(ApiList::GetMySellData, GetOwnOffers),
        read(ApiList::GetBuyHistory, GetPurchases),   read(ApiList::GetSellHistory, GetSales),
        read(ApiList::GetMarketLiveHistory, GetNews), On(ApiList::SellItemToMarket, PutUp),
        On(ApiList::ModifyListingItem, PutUpAgain),   On(ApiList::UnlistItemFromMarket, TakeBack),
        On(ApiList::BuyItemFromMarket, Buy),          On(ApiList::ClaimCurrencyFromSoldItem, Collect),
        On(ApiList::BuyMoreSellSlot, BuySellSlot),
    };
    for (auto& route : routes) route = AfterTheOthers(std::move(route));
    return routes;
}

}  // namespace standin
