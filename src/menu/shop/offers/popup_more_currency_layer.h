#pragma once

#include <vector>

#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/shop/open.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Gives a fixed amount of one currency for an ad.
class MiniGoldPack : public Component {
public:
    DESCRIBED(MiniGoldPack);

    /// `moneyLeft` is what the player lacks.
    void InitAdsPack(int moneyLeft, CurrencyId currencyId);
    void OnWatchAdsClick() { WatchAds(); }

private:
    Task<> WatchAds();

    Weak<Text> packNameTxt;
    Weak<Text> rewardTxt;
    int _moneyLeft = 0;
    CurrencyId _currencyId = CurrencyId::Gold;
};

/// Says that gold or cash is missing, and how much. If the gap is small, an ad may close it.
class PopupMoreCurrencyLayer : public LayerBase {
public:
    DESCRIBED(PopupMoreCurrencyLayer);

    void SetupData(const NotEnoughCurrencyData& data);
    void HidePopup();

private:
    void WhenCreated() override;

    Weak<Text> packNameTxt;
    Weak<Image> background;
    std::vector<Weak<Sprite>> bgSprites;  ///< For gold, then for cash.
    Weak<Text> _missingText;
    Weak<MiniGoldPack> _adsPack;
    Weak<SceneObject> _noAdsNote;  ///< In place of the pack.
    CurrencyId _currencyId = CurrencyId::Gold;
    std::string popupNameFirebase;
    String popupIDFirebase{""};
};

}  // namespace menu
