#include "menu/market/selling/buy_slot_popup.h"

#include "common/text/ui_text_content.h"
#include "data/display/names.h"
#include "engine/core/describe.h"
#include "menu/market/events.h"
#include "menu/market/selling/sell_panel.h"
#include "menu/shared/prices/checkout.h"
#include "net/store/economy/market.h"
#include "net/store/player.h"
#include "services/events/store_events.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/screen_chores.h"

namespace menu {

DESCRIBE(MarketLayer_PopupBuyMoreSellSlot, FIELD(slotPriceTxt), FIELD(contentTxt), METHOD(OnClickBuyMoreSellSlotButton),
         METHOD(Close));

void MarketLayer_PopupBuyMoreSellSlot::WhenCreated() {
    LayerBase::WhenCreated();
    // The next slot may be another one, at another price.
    EventManager::UpdateLocalDataDone += Bind(this, [this] {
        if (IsActive()) Close();
    });
}

void MarketLayer_PopupBuyMoreSellSlot::SetupData(int slotPrice, int unlockSlotInd) {
    SlotPirce = slotPrice;
    unlockSlotIndex = unlockSlotInd;
    slotPriceTxt->SetText(std::to_string(slotPrice));
    contentTxt->SetText(
        UITextContent::StringFormat(UITextContent::GetI2("ui_market_maxlisting_popup"), std::to_string(slotPrice)));
}

Task<> MarketLayer_PopupBuyMoreSellSlot::OnClickBuyMoreSellSlotButton() {
    const Bill bill{.Costs = {{CurrencyId::Gold, SlotPirce}}, .ShortfallId = "103_1_15_0"};
    if (!co_await CheckOut(bill, &DataManagerStatic::BuyMoreSellSlot)) co_return;

    Close();
    EventManager::OnBuyMoreSellSlotSuccessLocal.Raise(SlotPirce);
    QuorUtils::ShowPopupFeedBack(QuorUtils::BuySlotSuccess);
}

void MarketLayer_PopupBuyMoreSellSlot::Close() {
    CloseLayer(LayerType::PopupBuyMoreSellSlot);
}

Task<> ShowPopupBuyMoreSellSlotMarket(int slotPrice, int unlockSlotInd, Action<> onDone) {
    return OpenLayer<MarketLayer_PopupBuyMoreSellSlot>(
        ShowLayerData::NormalPopup(LayerType::PopupBuyMoreSellSlot),
        [=](MarketLayer_PopupBuyMoreSellSlot& layer) { layer.SetupData(slotPrice, unlockSlotInd); }, std::move(onDone));
}

}  // namespace menu
