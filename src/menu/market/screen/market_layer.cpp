#include "menu/market/screen/market_layer.h"

#include "engine/core/describe.h"
#include "menu/market/goods/listing_facts.h"
#include "net/store/account/player_lookups.h"
#include "services/analytics/analytics.h"
#include "services/events/market_events.h"
#include "services/events/screen_events.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(MarketLayer, FIELD(purchasePanel), FIELD(sellPanel), FIELD(historyPanel), FIELD(liveHistory),
         FIELD(togglePurchase), METHOD(OnPurchase), METHOD(OnSell), METHOD(OnHistory), METHOD(OnButtonBackClicked));
DESCRIBE(MarketLayer_SellPanelNotiController, FIELD(marketNotificationNode));

void MarketLayer::InitLayer() {
    togglePurchase->SetIsOnWithoutNotify(true);
    OnActionTypeChanged(MarketActionType::Purchase);
    FirebaseManager::FirebaseLogEventWithoutParam("market");
}

void MarketLayer::ShowLayer() {
    LayerBase::ShowLayer();
    liveHistory->SetRunning(true);
}

void MarketLayer::HideLayer() {
    LayerBase::HideLayer();
    liveHistory->SetRunning(false);
}

void MarketLayer::HandleTogglesValueChange(bool isOn, MarketActionType actionType) {
    if (!isOn) return;
    const char* const keys[] = {"ui_market_purchase_btn", "ui_market_sell_btn", "ui_market_history_btn"};
    ListingFacts::Track(keys[static_cast<int>(actionType)]);
    OnActionTypeChanged(actionType);
}

void MarketLayer::OnActionTypeChanged(MarketActionType actionType) {
    purchasePanel->GetObject()->SetActive(actionType == MarketActionType::Purchase);
    sellPanel->GetObject()->SetActive(actionType == MarketActionType::Sell);
    historyPanel->GetObject()->SetActive(actionType == MarketActionType::History);
    switch (actionType) {
        case MarketActionType::Purchase: return purchasePanel->Init();
        case MarketActionType::Sell: return sellPanel->Init();
        case MarketActionType::History: return historyPanel->Init();
    }
}

bool MarketLayer::CheckStillInPurchaseToReturn() {
    return purchasePanel->GetObject()->IsActiveSelf() && purchasePanel->GoBack();
}

void MarketLayer::OnButtonBackClicked() {
    if (CheckStillInPurchaseToReturn()) return;
    ListingFacts::Track("ui_market_back_btn");
    CloseTopLayer();
}

Task<> ShowMarketLayer(Action<> onDone) {
    return OpenLayer<MarketLayer>(
        ShowLayerData::Build(ShowLayerType::PopupFullScreen, {LayerType::MarketLayer, LayerType::TopBarLayer}),
        [](MarketLayer& layer) { layer.InitLayer(); }, std::move(onDone));
}

void MarketLayer_SellPanelNotiController::WhenCreated() {
    const auto check = Bind(this, [this] { CheckIfHasAnyUnclaimedMoney(); });
    EventManager::OnReceiveNotiBuyItemFromMarketSuccess += check;
    EventManager::OnClaimCurrencyFromSoldItemSuccessLocal += check;
}

Task<> MarketLayer_SellPanelNotiController::CheckIfHasAnyUnclaimedMoney() {
    const auto sales = co_await QuorUtils::GetMyUnclaimedBills();
    if (IsAlive() && !sales.IsNull()) marketNotificationNode->SetState(!sales.IsEmpty());
}

}  // namespace menu
