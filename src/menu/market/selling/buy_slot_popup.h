#pragma once

#include "engine/gui/text/text.h"
#include "menu/market/open.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Sells the player one more sell slot for gold.
class MarketLayer_PopupBuyMoreSellSlot : public LayerBase {
public:
    DESCRIBED(MarketLayer_PopupBuyMoreSellSlot);

    void SetupData(int slotPrice, int unlockSlotInd);

private:
    void WhenCreated() override;

    Task<> OnClickBuyMoreSellSlotButton();
    void Close();

    Weak<Text> slotPriceTxt;
    Weak<Text> contentTxt;
    int SlotPirce = 0;
    int unlockSlotIndex = 0;
};

}  // namespace menu
