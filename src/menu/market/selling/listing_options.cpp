#include "menu/market/selling/listing_options.h"

#include "common/text/ui_text_content.h"
#include "engine/core/describe.h"
#include "menu/market/goods/listing_facts.h"
#include "menu/market/selling/sell_panel.h"
#include "net/store/player.h"
#include "ui/layers/open_layer.h"
#include "ui/setters/safe_setters.h"

namespace menu {

DESCRIBE(MarketLayer_SellPanel_PopupListingOptions, FIELD(title), FIELD(hint), FIELD(goods), FIELD(carRanks),
         FIELD(accessoryRank), FIELD(listingDurationTxt), FIELD(terms), FIELD(confirmButtons), FIELD(modifyButtons),
         FIELD(btnConfirm), FIELD(btnExtend), METHOD(OnCancelClick), METHOD(OnConfirmButtonClicked),
         METHOD(OnExtendButtonClicked), METHOD(OnModifyButtonClicked), METHOD(OnUnlistButtonClicked), METHOD(Close));

void MarketLayer_SellPanel_PopupListingOptions::SetupData(Shared<MarketSellData> data, ListingOptionsState state,
                                                          bool isFirstTime) {
    _sellData = std::move(data);
    IsSelling = isFirstTime;
    TransitionToState(state);
    const bool isHalfDay = ListingFacts::IsHalfDay(_sellData->ListingDuration);
    ShowGoods(*goods, *_sellData);
    const bool isCar = static_cast<bool>(_sellData->CarData);
    carRanks->GetObject()->SetActive(isCar);
    accessoryRank->GetObject()->SetActive(!isCar);
    isCar ? carRanks->SetupData(_sellData->CarData) : accessoryRank->SetupData(_sellData->AccessoryData);
    terms->Show(ListingFacts::PriceOf(*_sellData), isHalfDay);
    listingDurationTxt->SetText(
        UITextContent::GetI2(isHalfDay ? "ui_market_sellsetting_12h" : "ui_market_sellsetting_24h"));
}

void MarketLayer_SellPanel_PopupListingOptions::TransitionToState(ListingOptionsState state) {
    const bool hasRunOut = state == ListingOptionsState::Modify;
    title->SetText(UITextContent::GetI2(hasRunOut ? "Market/ExpiredTitle" : "Market/ConfirmTitle"));
    hint->SetActive(hasRunOut);
    confirmButtons->SetActive(!hasRunOut);
    modifyButtons->SetActive(hasRunOut);
}

void MarketLayer_SellPanel_PopupListingOptions::TrackListing(const std::string& action) const {
    const std::string modify = IsSelling ? "" : "modify_";
    ListingFacts::Track("ui_market_sell_" + modify + ListingFacts::KeyOf(*_sellData) + "_list_" + action);
}

void MarketLayer_SellPanel_PopupListingOptions::OnCancelClick() {
    TrackListing("cancel");
    Close();
}

void MarketLayer_SellPanel_PopupListingOptions::OnConfirmButtonClicked() {
    TrackListing("confirm");
    QuorUtils::PreventDoubleClick(this, btnConfirm);
    MarketLayer_SellPanel::Instance()->ListItemOnMarket(_sellData, IsSelling, [] {
        for (const auto step :
             {LayerType::PopupListingOptions, LayerType::MarketSellItemLayer, LayerType::MarketInventoryLayer})
            CloseLayer(step);
    });
}

void MarketLayer_SellPanel_PopupListingOptions::OnExtendButtonClicked() {
    ListingFacts::Track("ui_market_sell_slot_expired_extend");
    QuorUtils::PreventDoubleClick(this, btnExtend);
    MarketLayer_SellPanel::Instance()->ListItemOnMarket(_sellData, false,
                                                        Bind(this, &MarketLayer_SellPanel_PopupListingOptions::Close));
}

void MarketLayer_SellPanel_PopupListingOptions::OnModifyButtonClicked() {
    ListingFacts::Track(_sellData->CarData ? "ui_market_sell_slot_expired_modify_car"
                                           : "ui_market_sell_slot_expired_modify_acc");
    Close();
    ShowMarketSellItemLayer({ListingFacts::ItemOf(*_sellData), SellItemState::Editable, _sellData});
}

void MarketLayer_SellPanel_PopupListingOptions::OnUnlistButtonClicked() {
    ListingFacts::Track("ui_market_sell_slot_expired_unlist");
    Close();
    MarketLayer_SellPanel::Instance()->HandleUnListItemFromMarket(_sellData);
}

void MarketLayer_SellPanel_PopupListingOptions::Close() {
    CloseLayer(LayerType::PopupListingOptions);
}

Task<> ShowPopupListingOptions(Shared<MarketSellData> marketSellData, ListingOptionsState state, bool isFirstTime,
                               Action<> onDone) {
    return OpenLayer<MarketLayer_SellPanel_PopupListingOptions>(
        ShowLayerData::NormalPopup(LayerType::PopupListingOptions),
        [=](MarketLayer_SellPanel_PopupListingOptions& layer) { layer.SetupData(marketSellData, state, isFirstTime); },
        std::move(onDone));
}

}  // namespace menu
