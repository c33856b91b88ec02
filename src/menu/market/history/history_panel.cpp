#include "menu/market/history/history_panel.h"

#include "data/config/config_store.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "engine/text/format.h"
#include "menu/market/goods/listing_facts.h"
#include "net/store/economy/market.h"
#include "services/time/server_clock.h"
#include "ui/popups/no_internet.h"

namespace menu {

DESCRIBE(MarketLayer_History_Item, FIELD(goods), FIELD(textTimePurchase));
DESCRIBE(MarketLayer_HistoryPanel, FIELD(changeHistoryPurchase), FIELD(dataController), FIELD(noResultObj),
         FIELD(noConnectionObj), METHOD(OnChangeHistoryPurchase), METHOD(OnChangeHistorySell));

void MarketLayer_History_Item::SetupItem(const Shared<MarketBillData>& bill) {
    ShowGoods(*goods, *bill->MarketSellData);
    const auto onDevice = RequestResponeHandler::GetClientTimeFromServerTime(bill->PurchaseTime);
    textTimePurchase->SetText(ToText(RequestResponeHandler::ConvertUtcToLocal(onDevice), "yyyy/MM/dd - HH:mm"));
}

void MarketLayer_HistoryPanel::Init() {
    changeHistoryPurchase->SetIsOnWithoutNotify(true);
    InitData(true);
}

void MarketLayer_HistoryPanel::OnChangeHistoryPurchase(bool isOn) {
    if (!isOn) return;
    ListingFacts::Track("ui_market_history_purchased");
    InitData(true);
}

void MarketLayer_HistoryPanel::OnChangeHistorySell(bool isOn) {
    if (!isOn) return;
    ListingFacts::Track("ui_market_history_sold");
    InitData(false);
}

Task<> MarketLayer_HistoryPanel::InitData(bool ofPurchases) {
    // An answer for the tab that the player has left comes too late.
    const auto token = _fetch.Restart().Or(DestructionToken());
    Show({});
    noResultObj->SetActive(false);
    noConnectionObj->SetActive(false);
    const auto bills = ofPurchases ? (co_await DataManagerStatic::GetMarketBuyHistory())->MarketBillDatas
                                   : (co_await DataManagerStatic::GetMarketSellHistory())->MarketBillDatas;
    token.ThrowIfCancelled();
    if (bills.IsEmpty() && NoInternetHelper::CheckNoInternet()) {  // There may be some.
        noConnectionObj->SetActive(true);
        co_await WaitUntil([] { return !ConfigData::NoInternet(); }, token);
        co_return co_await InitData(ofPurchases);
    }
    Show(bills.OrderByDescending([](const auto& bill) { return bill->PurchaseTime; }));
}

void MarketLayer_HistoryPanel::Show(const List<Shared<MarketBillData>>& bills) {
    const auto known = bills.Where([](const auto& bill) { return ListingFacts::HasDesign(*bill->MarketSellData); });
    dataController->Show<MarketLayer_History_Item>(known, &MarketLayer_History_Item::SetupItem);
    noResultObj->SetActive(known.IsEmpty());
}

}  // namespace menu
