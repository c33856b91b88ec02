#pragma once

#include "engine/gui/controls/button.h"
#include "menu/market/goods/goods_cell.h"
#include "menu/market/open.h"

namespace menu {

/// The time that is left for something on offer.
class MarketLayer_SellPanel_SlotItem_DurationCountDown : public Component {
public:
    DESCRIBED(MarketLayer_SellPanel_SlotItem_DurationCountDown);

    /// `whenOver` runs at its end.
    void Init(Shared<MarketSellData> listing, Action<> whenOver);

private:
    Routine CountDown();

    Weak<Text> textRemainingTime;
    Shared<MarketSellData> _listing;
    Action<> _whenOver;
};

/// One of the player's sell slots.
class MarketLayer_SellPanel_SlotItem : public Component {
public:
    DESCRIBED(MarketLayer_SellPanel_SlotItem);

    void SetupItem(MarketSellSlotData slot, Action<MarketSellSlotData> onClick);

private:
    void HandleClickActionButton();

    Weak<SceneObject> _emptySlot;
    Weak<SceneObject> _lockedSlot;
    Weak<SceneObject> _filledSlot;
    Weak<SceneObject> runningMark;
    Weak<SceneObject> expiredSlot;
    Weak<SceneObject> soldSlot;
    Weak<Text> receiveAmountText;
    Weak<CarOrAccessoryCellItem> goods;
    Weak<MarketLayer_SellPanel_SlotItem_DurationCountDown> timeLeftText;
    Weak<Button> actionButton;

    MarketSellSlotData _slotData;
    Action<MarketSellSlotData> _onClick;
};

}  // namespace menu
