#include "menu/market/selling/sell_item_layer.h"

#include <algorithm>

#include "common/text/ui_text_content.h"
#include "data/config/accessory_queries.h"
#include "data/rules/economy/purchases.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/text/parse.h"
#include "menu/market/events.h"
#include "menu/market/goods/listing_facts.h"
#include "menu/market/selling/sell_panel.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/accessory_operations.h"
#include "net/store/player.h"
#include "services/events/store_events.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/popup_ok_layer.h"
#include "ui/popups/refusal.h"
#include "ui/popups/response_cover.h"
#include "ui/setters/safe_setters.h"

namespace menu {
namespace {

constexpr int MostDigits = 8;
constexpr int HalfDay = 120;
constexpr int FullDay = 240;

}  // namespace

DESCRIBE(MarketSellItemLayer, FIELD(carPanel), FIELD(listingCarInfoController), FIELD(accessoryPanel),
         FIELD(listingAccessoryInfoController), FIELD(accPreviewController), FIELD(_priceInputField),
         FIELD(halfDayToggle), FIELD(fullDayToggle), FIELD(listingToggleParentTrans),
         FIELD(viewOnlyListingDurationTrans), FIELD(remainingTime), FIELD(terms), FIELD(inventoryNotiText),
         FIELD(listButton), FIELD(unlistButton), FIELD(UnLockSlotButton), METHOD(HandleOnPriceInputChanged),
         METHOD(OnDurationChange), METHOD(HandleClickListButton), METHOD(HandleUnlistButtonClicked),
         METHOD(HandleUserClickUnlockSlotButton), METHOD(Close));

void MarketSellItemLayer::WhenCreated() {
    LayerBase::WhenCreated();
    EventManager::OnUnEquipCarAccessorySuccess += Bind(this, &MarketSellItemLayer::ShowInventoryInfo);
    EventManager::OnBuyMoreSellSlotSuccessLocal += Bind(this, [this](int) { Refresh(); });
}

void MarketSellItemLayer::SetupData(MarketSellItemLayerData data) {
    Data = std::move(data);
    const bool isOnOffer = Data.SellItemState == SellItemState::ViewOnly;
    _currentPrice = isOnOffer ? ListingFacts::PriceOf(*Data.Listing) : 0;
    _priceInputField->SetTextWithoutNotify(isOnOffer ? ToText(_currentPrice, "N0") : "");
    _priceInputField->SetInteractable(!isOnOffer);
    const bool isHalfDay = !Data.Listing || ListingFacts::IsHalfDay(Data.Listing->ListingDuration);
    (isHalfDay ? halfDayToggle : fullDayToggle)->SetIsOnWithoutNotify(true);
    listingToggleParentTrans->SetActive(!isOnOffer);
    viewOnlyListingDurationTrans->SetActive(isOnOffer);
    if (isOnOffer) remainingTime->SetText(ListingFacts::TimeText(ListingFacts::TimeLeft(*Data.Listing)));
    InitUIPanel();
    Refresh();
}

void MarketSellItemLayer::ShowInventoryInfo() {
    if (!IsActive()) return;
    InitUIPanel();
    Refresh();
}

void MarketSellItemLayer::InitUIPanel() {
    const auto listing = Data.Listing ? Data.Listing : Data.InventoryData.ConverInitialInventoryToMarketData();
    const bool isCar = static_cast<bool>(listing->CarData);
    carPanel->SetActive(isCar);
    accessoryPanel->SetActive(!isCar);
    if (isCar) return listingCarInfoController->SetupData(listing);

    const auto& accessory = listing->AccessoryData;
    listingAccessoryInfoController->LoadAccessoryData(accessory);
    accPreviewController->LoadPreviewData(accessory, ConfigData::GetAccessoryById(accessory->itemId));
}

/// Whether there is a slot for it. What has run out still has its own.
bool MarketSellItemLayer::HasSlot() const {
    return Data.Listing || MarketLayer_SellPanel::Instance()->UnOccupiedSlotsCount() > 0;
}

/// Empty when there is nothing to say.
std::string MarketSellItemLayer::Notice() const {
    if (Data.SellItemState == SellItemState::ViewOnly) return "";
    if (Data.InventoryData.IsLocked) return UITextContent::GetI2("ui_market_item_locked");
    if (!HasSlot()) return UITextContent::GetI2("ui_market_item_maxlisting");
    if (_currentPrice == 0) return UITextContent::GetI2("ui_market_valid_price");

    const auto& car = Data.Listing ? Data.Listing->CarData : Data.InventoryData.CarData;
    const bool hasParts = Data.Listing
                              ? !Data.Listing->AttachedAccessories.IsEmpty()
                              : car && !DataManagerStatic::GetListAccessoryEquipOnCar(car->InstanceID).IsEmpty();
    auto notice = hasParts ? UITextContent::GetI2("ui_market_item_accessory") : "";
    if (car && Rules::IsLastOfPack(*DataManagerStatic::PlayerData(), *car))
        notice += (hasParts ? "\n" : "") + UITextContent::GetI2("Garage/OnlyOnce");
    return notice;
}

void MarketSellItemLayer::Refresh() {
    terms->Show(_currentPrice, halfDayToggle->IsOn());
    inventoryNotiText->SetText(Notice());

    const bool isOnOffer = Data.SellItemState == SellItemState::ViewOnly;
    unlistButton->GetObject()->SetActive(isOnOffer);
    UnLockSlotButton->GetObject()->SetActive(!isOnOffer && !HasSlot());
    listButton->GetObject()->SetActive(!isOnOffer && HasSlot());
    listButton->SetInteractable(_currentPrice > 0 && !Data.InventoryData.IsLocked);
}

void MarketSellItemLayer::HandleOnPriceInputChanged(std::string text) {
    std::erase_if(text, [](char character) { return character < '0' || character > '9'; });
    _currentPrice = ParseNumber<int>(text.substr(0, MostDigits)).value_or(0);
    _priceInputField->SetTextWithoutNotify(_currentPrice > 0 ? ToText(_currentPrice, "N0") : "");
    _priceInputField->MoveCaretToEnd();
    Refresh();
}

void MarketSellItemLayer::OnDurationChange(bool isOn) {
    if (isOn) Refresh();
}

void MarketSellItemLayer::HandleClickListButton() {
    const auto& item = Data.InventoryData;
    const std::string modify = Data.Listing ? "modify_" : "";
    ListingFacts::Track("ui_market_sell_" + modify + ListingFacts::KeyOf(item.CarData, item.AccessoryData) + "_list");
    const bool hasParts =
        item.CarData && !DataManagerStatic::GetListAccessoryEquipOnCar(item.CarData->InstanceID).IsEmpty();
    if (!hasParts) return AskForConfirmation();

    ShowPopupOk({.Title = UITextContent::GetI2("ui_market_confirmlist"),
                 .Content = UITextContent::GetI2("ui_market_item_accessory_unequipall"),
                 .OkAction = Bind(this, &MarketSellItemLayer::AskForConfirmation),
                 .OkButtonText = UITextContent::GetI2("ui_market_button_list"),
                 .CancelAction = Bind(this, [this] { TakeAccessoriesOff(); }),
                 .CancelButtonText = UITextContent::GetI2("ui_utility_unequip"),
                 .ClearCancelActionOnX = true});
}

/// Parts that are still on would be sold with the car.
Task<> MarketSellItemLayer::TakeAccessoriesOff() {
    const auto car = Data.InventoryData.CarData->InstanceID;
    ApiReply<> reply;
    {
        const ResponseCover cover;
        reply = co_await DataManagerStatic::UnEquipCarAccessoriesOnCar(car);
    }
    if (CheckAccepted(reply) && IsAlive()) AskForConfirmation();
}

void MarketSellItemLayer::AskForConfirmation() {
    const auto offer =
        Data.Listing ? New<MarketSellData>(*Data.Listing) : Data.InventoryData.ConverInitialInventoryToMarketData();
    offer->Price = New<Price>({.Gold = _currentPrice});
    offer->ListingDuration = halfDayToggle->IsOn() ? HalfDay : FullDay;
    ShowPopupListingOptions(offer, ListingOptionsState::Confirm, !Data.Listing);
}

void MarketSellItemLayer::HandleUnlistButtonClicked() {
    ListingFacts::Track("ui_market_sell_" + ListingFacts::KeyOf(*Data.Listing) + "_detail_unlist");
    QuorUtils::PreventDoubleClick(this, unlistButton);
    ShowPopupOk({.Title = UITextContent::GetI2("ui_market_button_unlist"),
                 .Content = UITextContent::GetI2("ui_market_unlist"),
                 .OkAction = Bind(this,
                                  [this] {
                                      Close();
                                      MarketLayer_SellPanel::Instance()->HandleUnListItemFromMarket(Data.Listing);
                                  }),
                 .OkButtonText = UITextContent::GetI2("ui_garage_change_car_name_confirm"),
                 .CancelAction = [] {},
                 .CancelButtonText = UITextContent::GetI2("ui_main_profile_cancel")});
}

void MarketSellItemLayer::HandleUserClickUnlockSlotButton() {
    QuorUtils::PreventDoubleClick(this, UnLockSlotButton);
    MarketLayer_SellPanel::Instance()->OfferNextSlot();
}

void MarketSellItemLayer::Close() {
    CloseLayer(LayerType::MarketSellItemLayer);
}

Task<> ShowMarketSellItemLayer(MarketSellItemLayerData layerData, Action<> onDone) {
    return OpenLayer<MarketSellItemLayer>(
        ShowLayerData::NormalPopup(LayerType::MarketSellItemLayer),
        [layerData](MarketSellItemLayer& layer) { layer.SetupData(layerData); }, std::move(onDone));
}

}  // namespace menu
