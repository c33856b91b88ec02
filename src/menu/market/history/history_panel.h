#pragma once

#include "engine/gui/controls/recycling_list.h"
#include "engine/gui/controls/toggle.h"
#include "menu/market/goods/goods_cell.h"

namespace menu {

/// A trade of the past.
class MarketLayer_History_Item : public Component {
public:
    DESCRIBED(MarketLayer_History_Item);

    void SetupItem(const Shared<MarketBillData>& bill);

private:
    Weak<CarOrAccessoryCellItem> goods;
    Weak<Text> textTimePurchase;
};

/// What the player has bought, or what they have sold, the latest first.
class MarketLayer_HistoryPanel : public Component {
public:
    DESCRIBED(MarketLayer_HistoryPanel);

    /// Begins with the purchases.
    void Init();

private:
    void OnChangeHistoryPurchase(bool isOn);
    void OnChangeHistorySell(bool isOn);
    Task<> InitData(bool ofPurchases);
    void Show(const List<Shared<MarketBillData>>& bills);

    Weak<Toggle> changeHistoryPurchase;
    Weak<RecyclingList> dataController;
    Weak<SceneObject> noResultObj;
    Weak<SceneObject> noConnectionObj;
    CancellationSource _fetch;
};

}  // namespace menu
