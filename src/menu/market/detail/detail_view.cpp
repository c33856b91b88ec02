#include "menu/market/detail/detail_view.h"

#include "common/text/ui_text_content.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/market/events.h"
#include "menu/market/goods/listing_facts.h"
#include "menu/shared/item_popups/open.h"
#include "menu/shared/prices/checkout.h"
#include "net/store/economy/market.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "services/sound/sound_manager.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/popup_feedback.h"

namespace menu {

DESCRIBE(MarketLayer_SellDataDetail_Base, FIELD(singlePanel), FIELD(comparePanel), FIELD(buttonBack), FIELD(buttonNext),
         FIELD(textPurchaseButton), FIELD(buyItemOnMarketDone), FIELD(soundNotEnoughCurrency), METHOD(ToggleComparison),
         METHOD(OnCloseButton), METHOD(Next), METHOD(Back), METHOD(OnPurchaseButtonClick));

void MarketLayer_SellDataDetail_Base::Init(int currentIndex, DataByIndex getDataByIndex, int maxIndex) {
    GetDataByIndex = std::move(getDataByIndex);
    CurrentIndex = currentIndex;
    MaxIndex = maxIndex;
    SetShow(true);
    AddCurrentIndex(0);
}

void MarketLayer_SellDataDetail_Base::AddCurrentIndex(int step) {
    std::tie(CurrentData, CurrentIndex) = GetDataByIndex(CurrentIndex + step);
    textPurchaseButton->SetText(ToText(ListingFacts::PriceOf(*CurrentData), "N0"));
    SetupData(CurrentData);
    ShowPanel(false);
}

void MarketLayer_SellDataDetail_Base::ShowPanel(bool isComparing) {
    singlePanel->SetActive(!isComparing);
    comparePanel->SetActive(isComparing);
    buttonBack->GetObject()->SetActive(!isComparing && CurrentIndex > 0);
    buttonNext->GetObject()->SetActive(!isComparing && CurrentIndex < MaxIndex);
}

void MarketLayer_SellDataDetail_Base::ToggleComparison() {
    if (IsComparing()) return ShowPanel(false);
    ListingFacts::Track(CurrentData->CarData
                            ? "ui_market_purchase_" + ListingFacts::KeyOf(*CurrentData) + "_detail_compare"
                            : "ui_market_purchase_acc_detail_compare");
    if (StartComparison()) ShowPanel(true);
}

bool MarketLayer_SellDataDetail_Base::GoBack() {
    if (!GetObject()->IsActiveSelf()) return false;
    IsComparing() ? ShowPanel(false) : SetShow(false);
    return true;
}

void MarketLayer_SellDataDetail_Base::OnPurchaseButtonClick() {
    ListingFacts::Track(CurrentData->CarData
                            ? "ui_market_purchase_" + ListingFacts::KeyOf(*CurrentData) + "_detail_purchase"
                            : "ui_market_purchase_acc_detail_purchase");
    CheckBeforeBuying(Bind(this, &MarketLayer_SellDataDetail_Base::ShowPopupConfirmTransaction));
}

void MarketLayer_SellDataDetail_Base::ShowPopupConfirmTransaction() {
    const auto listing = CurrentData;
    const auto key = listing->CarData ? "ui_market_purchase_" + ListingFacts::KeyOf(*listing) + "_detail_purchase_"
                                      : std::string("ui_market_purchase_acc_detail_purchase_");
    PopupConfirmTransactionData data{
        .Type = TransactionType::Purchase,
        .ItemName = ListingFacts::NameOf(*listing),
        .Price = listing->Price,
        .ConfirmAction = Bind(this,
                              [this, listing, key](const Action<>&) {
                                  CloseTopLayer();
                                  ListingFacts::Track(key + "buynow");
                                  OnBuyItem(listing);
                              }),
        .CancelAction =
            [key] {
                CloseTopLayer();
                ListingFacts::Track(key + "cancel");
            },
        .LayerType = LayerType::MarketLayer,
    };
    if (listing->CarData) {
        data.ItemData = listing->CarData;
        data.AttachedAccessories = listing->AttachedAccessories;
    } else {
        data.ItemData = listing->AccessoryData;
    }
    menu::ShowPopupConfirmTransaction(std::move(data));
}

Task<> MarketLayer_SellDataDetail_Base::OnBuyItem(Shared<MarketSellData> listing) {
    const Bill bill{.Costs = Rules::CostsOf(*listing->Price),
                    .ShortfallId = "103_1_15_1",
                    .RefusedSound = soundNotEnoughCurrency,
                    .Explain = Bind(this, [listing] {
                        // Somebody else has it, or it is no longer what was shown.
                        EventManager::OnBuyItemFromMarketDone.Raise(false, listing);
                        OnFeedbackBuyFail();
                    })};
    const auto reply = co_await CheckOut(bill, [&] {
        SetShow(false);
        return DataManagerStatic::BuyItemFromMarket(
            New<MarketBuyRequestData>({listing->GetMarketItemType(), listing->SellerId, listing->SlotIndex}));
    });
    if (!reply || !IsAlive()) co_return;  // Without an answer it stays in the list, to be tapped again.

    EventManager::OnBuyItemFromMarketDone.Raise(true, listing);
    buyItemOnMarketDone->Init(reply->data->MarketBillData->MarketSellData);
}

void MarketLayer_SellDataDetail_Base::OnFeedbackBuyFail() {
    ShowPopupFeedback(UITextContent::GetI2("ui_popup_fb_itemexpire"));
}

}  // namespace menu
