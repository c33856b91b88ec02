#pragma once

#include "menu/market/browse/live_history.h"
#include "menu/market/browse/purchase_panel.h"
#include "menu/market/history/history_panel.h"
#include "menu/market/selling/sell_panel.h"
#include "menu/shared/red_dots/notification_node.h"
#include "ui/layers/layer_base.h"
#include "ui/pressing/back_key.h"

namespace menu {

/// Where players buy from each other, sell, and look back at their trades.
class MarketLayer : public LayerBase {
public:
    DESCRIBED(MarketLayer);

    /// Every opening begins with the purchases.
    void InitLayer();
    void ShowLayer() override;
    void HideLayer() override;

private:
    enum class MarketActionType { Purchase, Sell, History };

    void OnPurchase(bool isOn) { HandleTogglesValueChange(isOn, MarketActionType::Purchase); }
    void OnSell(bool isOn) { HandleTogglesValueChange(isOn, MarketActionType::Sell); }
    void OnHistory(bool isOn) { HandleTogglesValueChange(isOn, MarketActionType::History); }
    void HandleTogglesValueChange(bool isOn, MarketActionType actionType);
    void OnActionTypeChanged(MarketActionType actionType);
    /// Takes a step back within the purchases, if there is one.
    bool CheckStillInPurchaseToReturn();
    void OnButtonBackClicked();

    Weak<MarketLayer_PurChasePanel> purchasePanel;
    Weak<MarketLayer_SellPanel> sellPanel;
    Weak<MarketLayer_HistoryPanel> historyPanel;
    Weak<Marketlayer_LiveHistory> liveHistory;
    Weak<Toggle> togglePurchase;
};

/// Lights the dot of the sell tab while gold waits to be collected.
class MarketLayer_SellPanelNotiController : public Component {
public:
    DESCRIBED(MarketLayer_SellPanelNotiController);

private:
    void WhenCreated() override;
    void WhenEnabled() override { CheckIfHasAnyUnclaimedMoney(); }

    Task<> CheckIfHasAnyUnclaimedMoney();

    Weak<NotificationNode> marketNotificationNode;
};

}  // namespace menu
