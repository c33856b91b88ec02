/*
 * Tells the player that gold or cash falls short, and leads to the matching shop section. Both
 * popups are filled through SetupData and keep that data for their buttons, and both share the
 * helpers for title, section and opening the shop. They differ in how they choose between the shop
 * as a root screen and the shop with a way back: one looks at the layer stack, the other follows a
 * flag from its caller.
 */
#include "ui/popups/currency_shortfall.h"

#include "common/text/ui_text_content.h"
#include "data/records/player/player_data.h"
#include "engine/core/describe.h"
#include "net/store/player.h"
#include "services/analytics/tracking.h"
#include "services/events/screen_events.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/no_internet.h"

namespace ui {
namespace {

std::string ShortfallTitle(bool isCash) {
    return UITextContent::GetI2(isCash ? "ui_popup_noti_content_getmorecash" : "ui_popup_noti_content_getmoregold");
}

ShopCashTabType ShopSectionFor(bool isCash) {
    return isCash ? ShopCashTabType::CASH : ShopCashTabType::GOLD;
}

void OpenShopAsRoot(ShopCashTabType section) {
    // Both slots are called only if set, so without a handler for the second no shop opens.
    EventManager::OnShowOnlyCameraBase.CallIfSet();
    ShopSlots::ShowShopCashLayer.CallIfSet(section, {});
}

}  // namespace

DESCRIBE(PopupNotEnoughCurrencyLayer, FIELD(_closeBtn), FIELD(_BuyBtn), FIELD(_titleTxt), FIELD(_currentValueTxt),
         FIELD(_requiredValueTxt), FIELD(_iconImg), FIELD(_cashSprite), FIELD(_goldSprite), FIELD(_currentShopLayer),
         METHOD(ClickClose));
DESCRIBE(PopupMoreCurrency, FIELD(notiText), FIELD(priceText), FIELD(goldImage), FIELD(cashImage), FIELD(closeButton),
         FIELD(buyButton));

void PopupNotEnoughCurrencyLayer::WhenCreated() {
    LayerBase::WhenCreated();
    _closeBtn->OnClick += Bind(this, &PopupNotEnoughCurrencyLayer::ClickClose);
    _BuyBtn->OnClick += Bind(this, &PopupNotEnoughCurrencyLayer::ClickBuy);
}

void PopupNotEnoughCurrencyLayer::SetupData(NotEnoughCurrencyData data) {
    // From here on only _data may be read, since the parameter has been moved from.
    _data = std::move(data);
    const bool isCash = _data.CurrencyId == CurrencyId::Cash;
    // An id that is neither cash nor gold is shown as a number in the title, and the icon falls
    // back to gold.
    _titleTxt->SetText(isCash || _data.CurrencyId == CurrencyId::Gold
                           ? ShortfallTitle(isCash)
                           : Format("Sai id rồi kìa - id: {0}", static_cast<int>(_data.CurrencyId)));
    _currentValueTxt->SetText(ToText(_data.CurrentValue, "N0"));
    _requiredValueTxt->SetText(ToText(_data.RequiredValue, "N0"));
    _iconImg->SetSprite(isCash ? _cashSprite : _goldSprite);
    // The popup is logged only for callers that gave it an id.
    if (!_data.PopupID.IsNullOrEmpty()) FirebaseManager::LogPopUp_OnShowUp(_data.PopupID, "Not_enough_money_popup");
}

void PopupNotEnoughCurrencyLayer::ClickClose() {
    // Closing comes first, or it would close whatever the action opens.
    CloseTopLayer();
    _data.OnCancel();
}

void PopupNotEnoughCurrencyLayer::ClickBuy() {
    // OnCancel runs on this way out too, before the shop opens, so callers cannot take it as a
    // sign that the player declined.
    _data.OnCancel();
    OpenShop(_data.CurrencyId);
}

void PopupNotEnoughCurrencyLayer::OpenShop(CurrencyId currencyId) const {
    const auto section = ShopSectionFor(currencyId == CurrencyId::Cash);
    // A bottom bar in the stack means the shop can replace the screen as a root; otherwise it
    // opens with a way back.
    if (_currentShopLayer->ListStackLayerContainsLayerType(LayerType::BottomBarLayer)) {
        OpenShopAsRoot(section);
    } else {
        ShopSlots::ShowShopCashWithBackLayer.CallIfSet(section, {LayerType::None});
    }
}

void PopupMoreCurrency::WhenStarted() {
    buyButton->OnClick += Bind(this, &PopupMoreCurrency::OnButtonBuyClick);
    closeButton->OnClick += &CloseTopLayer;
}

void PopupMoreCurrency::SetupData(PopupMoreCurrencyData data) {
    // Kept before the player check, so the buy button still knows its currency when there is no
    // player data and the texts stay as they were.
    _data = data;
    const auto player = DataManagerStatic::PlayerData();
    if (!player) return;

    const bool isCash = data.type == MoreCurrency::Cash;
    notiText->SetText(ShortfallTitle(isCash));
    // What the player has comes first, in red, then the price in yellow, both without decimals.
    priceText->SetText(Format("<color=#FF5555>{0:N0}</color> / <color=#FFF300>{1:N0}</color>",
                              isCash ? player->Cash : player->Gold, data.price));
    goldImage->GetObject()->SetActive(!isCash);
    cashImage->GetObject()->SetActive(isCash);
}

void PopupMoreCurrency::OnButtonBuyClick() {
    // Returns before any shop slot is called, so this popup stays as it is.
    if (NoInternetHelper::CheckNoInternet()) return;

    const auto section = ShopSectionFor(_data.type == MoreCurrency::Cash);
    if (_data.showBottomBack) {
        ShopSlots::ShowShopCashWithBackLayer.CallIfSet(section, nullptr);
    } else {
        OpenShopAsRoot(section);
    }
}

}  // namespace ui
