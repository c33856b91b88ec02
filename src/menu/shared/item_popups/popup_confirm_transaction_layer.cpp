/*
 * Asks the player to confirm a sale or purchase and hands the answer back through callbacks.
 * ShowPopupConfirmTransaction opens the layer, and SetupData stores the
 * PopupConfirmTransactionData that the later handlers read, so it has to run before them. Confirm
 * starts the caller's action first, then the sound and the tracking, and does not close the popup
 * itself.
 */
#include "menu/shared/item_popups/popup_confirm_transaction_layer.h"

#include "common/text/ui_text_content.h"
#include "data/records/player/player_data.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/shared/items/garage_tracking.h"
#include "net/store/player.h"
#include "services/sound/sound_manager.h"
#include "ui/layers/open_layer.h"
#include "ui/setters/safe_setters.h"

namespace menu {

DESCRIBE(PopupConfirmTransactionLayer, FIELD(title), FIELD(notifyTxt), FIELD(cancelTxt), FIELD(confirmTxt),
         FIELD(_carOrAccessoryCellItem), FIELD(confirmButton), FIELD(cancelButton), FIELD(purchaseSuccess),
         FIELD(purchaseFail), FIELD(sellConfirm), METHOD(Confirm), METHOD(Cancel), METHOD(Close));

void PopupConfirmTransactionLayer::SetupData(PopupConfirmTransactionData layerData) {
    _data = std::move(layerData);
    const bool isSale = _data.Type == TransactionType::Sell;
    title->SetText(UITextContent::GetI2(isSale ? "ui_garage_upgrade_sell_title" : "ui_market_actiontype1"));
    confirmTxt->SetText(UITextContent::GetI2(isSale ? "ui_garage_upgrade_sell_title" : "ui_utility_buynow"));
    cancelTxt->SetText(_data.CancelTxt.empty() ? UITextContent::GetI2("ui_main_profile_cancel") : _data.CancelTxt);
    // Cancel calls this action without testing it, so the button is shown only when there is one.
    cancelButton->GetObject()->SetActive(static_cast<bool>(_data.CancelAction));
    SetNotifyTxt();
    SetupItem();
}

void PopupConfirmTransactionLayer::SetNotifyTxt() {
    const bool isSale = _data.Type == TransactionType::Sell;
    // Three of an item named "Bolt" read "3 Bolt"; for an amount of 1 the name stands alone.
    const auto item =
        _data.Amount > 1 ? fmt::format("{} {}", _data.Amount, _data.ItemName.Str()) : _data.ItemName.Str();
    // Both texts receive the price as the first argument and the item as the second, so their
    // translations must keep to that order.
    const auto question = UITextContent::StringFormat(
        UITextContent::GetI2(isSale ? "ui_market_confirmsell" : "ui_market_purchase_confirmpurchase"), GetPriceTxt(),
        item);
    notifyTxt->SetText(_data.Note.empty() ? question : question + "\n" + _data.Note);
}

/// After the picture of its currency.
std::string PopupConfirmTransactionLayer::GetPriceTxt() const {
    // A price with a Cash of 500 gets sprite 0; one with a Cash of 0 gets sprite 1.
    return (_data.Price->Cash >= 1 ? "<sprite=0> " : "<sprite=1> ") + ToText(_data.Price->GetIntPrice(), "N0");
}

void PopupConfirmTransactionLayer::SetupItem() {
    const auto car = std::get_if<Shared<CarData>>(&_data.ItemData);
    const auto accessory = std::get_if<Shared<AccessoryData>>(&_data.ItemData);
    // The variant can hold either kind with a null pointer inside, so the kind and the pointer are
    // both tested.
    const bool hasItem = (car && *car) || (accessory && *accessory);
    _carOrAccessoryCellItem->GetObject()->SetActive(hasItem);
    if (!hasItem) return;

    // One alternative is held at a time and hasItem has ruled out null, so the other branch is
    // sure to have an accessory.
    if (car) {
        _carOrAccessoryCellItem->SetCarData(*car, _data.AttachedAccessories);
    } else {
        _carOrAccessoryCellItem->SetAccessoryData(*accessory);
    }
    // This also prepares the reward that TriggerEffectSell plays, so the effect matches the price
    // shown.
    _carOrAccessoryCellItem->SetPrice(_data.Price);
}

void PopupConfirmTransactionLayer::Confirm() {
    QuorUtils::PreventDoubleClickAsync(confirmButton, 1);
    // The cell's effect is passed along as a callback, which leaves it to the caller's action to
    // start it.
    _data.ConfirmAction(Bind(_carOrAccessoryCellItem, &CarOrAccessoryCellItem::TriggerEffectSell));
    PlaySoundButton();
    TrackingConfirm();
}

void PopupConfirmTransactionLayer::Close() {
    // A given CloseAction replaces the default closing, so the layer is not closed here in that
    // case.
    if (_data.CloseAction) return _data.CloseAction();
    CloseLayer(LayerType::PopupConfirmTransactionLayer);
}

void PopupConfirmTransactionLayer::PlaySoundButton() const {
    const auto& player = *DataManagerStatic::PlayerData();
    const bool canPay = player.Cash >= _data.Price->Cash && player.Gold >= _data.Price->Gold;
    const auto clip = _data.Type == TransactionType::Sell ? sellConfirm : canPay ? purchaseSuccess : purchaseFail;
    if (const auto sounds = SoundManager::Instance()) sounds->PlayOneShotFx(clip);
}

void PopupConfirmTransactionLayer::TrackingConfirm() const {
    const auto car = std::get_if<Shared<CarData>>(&_data.ItemData);
    if (_data.LayerType == LayerType::GarageLayer && car && *car)
        TrackOnCarScreen("ui_garage_ownedcar_sell_car{0}_confirm",
                         "ui_mainmenu_prerace_map{0}_stage{1}_changecar_sell_car{2}_confirm", (*car)->Id);
}

Task<> ShowPopupConfirmTransaction(PopupConfirmTransactionData popupData, Action<> onDone) {
    return OpenLayer<PopupConfirmTransactionLayer>(
        ShowLayerData::NormalPopup(LayerType::PopupConfirmTransactionLayer),
        [popupData](PopupConfirmTransactionLayer& popup) { popup.SetupData(popupData); }, std::move(onDone));
}

}  // namespace menu
