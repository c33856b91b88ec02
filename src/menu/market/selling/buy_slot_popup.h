#pragma once

#include "engine/gui/text/text.h"
#include "menu/market/open.h"
#include "menu/shared/prices/checkout.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Sells the player one more sell slot for gold.
class MarketLayer_PopupBuyMoreSellSlot : public LayerBase {
public:
    DESCRIBED(MarketLayer_PopupBuyMoreSellSlot);

    void SetupData(int slotPrice, int unlockSlotInd);

private:
    void OnClickBuyMoreSellSlotButton();
    Task<> HandleEnoughCurrency();
    Bill SlotBill() const;
    void Close();

    Weak<Text> slotPriceTxt;
    Weak<Text> contentTxt;
    int SlotPirce = 0;
    int unlockSlotIndex = 0;
};

}  // namespace menu
