#pragma once

#include "data/records/enums/economy_enums.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "services/events/slots.h"
#include "ui/layers/list_stack_layer.h"

namespace ui {

struct NotEnoughCurrencyData {
    String PopupID{};  ///< The calling screen in analytics, if it has an id.
    data::CurrencyId CurrencyId = data::CurrencyId::Gold;
    std::int64_t CurrentValue = 0;
    std::int64_t RequiredValue = 0;
    Action<> OnCancel{};
};

/// The openers that the shop provides. Each action is the opener's `onDone`.
namespace ShopSlots {

inline constexpr Provider<void(NotEnoughCurrencyData, Action<>)> ShowPopupMoreCurrencyLayer;
inline constexpr Provider<void(ShopCashTabType, Action<>)> ShowShopCashLayer;
/// The list is the back bar's `LayerTypeAdds`; a null one leaves the bar without data.
inline constexpr Provider<void(ShopCashTabType, List<LayerType>)> ShowShopCashWithBackLayer;

}  // namespace ShopSlots

namespace PopupNotEnoughCurrency {

/// What a screen calls when the player cannot pay: offers more. `OnCancel` runs as soon as the offer is up.
inline void Open(const NotEnoughCurrencyData& data) {
    ShopSlots::ShowPopupMoreCurrencyLayer.CallIfSet(data, data.OnCancel);
}

}  // namespace PopupNotEnoughCurrency

/// Says how much is missing, and leads to the shop. It stays on the stack beneath that.
class PopupNotEnoughCurrencyLayer : public LayerBase {
public:
    DESCRIBED(PopupNotEnoughCurrencyLayer);

    void SetupData(NotEnoughCurrencyData data);
    void ClickClose();
    void ClickBuy();

private:
    void WhenCreated() override;
    void OpenShop(CurrencyId currencyId) const;

    Weak<Button> _closeBtn;
    Weak<Button> _BuyBtn;
    Weak<Text> _titleTxt;
    Weak<Text> _currentValueTxt;
    Weak<Text> _requiredValueTxt;
    Weak<Image> _iconImg;
    Weak<Sprite> _cashSprite;
    Weak<Sprite> _goldSprite;
    Weak<ListStackLayer> _currentShopLayer;  ///< With a bottom bar in it, the shop opens as a root screen.
    NotEnoughCurrencyData _data;
};

enum class MoreCurrency { Cash = 10, Gold = 20 };

struct PopupMoreCurrencyData {
    MoreCurrency type = MoreCurrency::Cash;
    int price = 0;
    bool showBottomBack = false;  ///< The shop opens above the stack, with a way back.
};

/// The same notice in one line, with the balance taken from the store.
class PopupMoreCurrency : public LayerBase {
public:
    DESCRIBED(PopupMoreCurrency);

    void SetupData(PopupMoreCurrencyData data);
    void OnButtonBuyClick();

private:
    void WhenStarted() override;

    Weak<Text> notiText;
    Weak<Text> priceText;
    Weak<Image> goldImage;
    Weak<Image> cashImage;
    Weak<Button> closeButton;
    Weak<Button> buyButton;
    PopupMoreCurrencyData _data;
};

}  // namespace ui
