#pragma once

#include "data/records/shop/energy.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "menu/shared/prices/checkout.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Shows when the next point of energy comes, and sells more.
class EnergyLayer : public LayerBase {
public:
    DESCRIBED(EnergyLayer);

    void InitLayer();

private:
    void EachFrame() override;

    void OnWatchAdsButtonClick();
    void OnBuyEnergyButtonClick();
    void OnCloseButtonClick();

    void ShowEnergyDisplay(const data::EnergyData& energy);
    void UpdatePurchaseButton();
    /// True, with a popup that says so.
    bool TellIfFull();
    void HandleBuyEnergyButtonClick();
    Task<> Refill(PriceType payment, Bill bill);

    Weak<Text> energyTitleTxt;
    Weak<Text> _energyText;
    Weak<Text> _countDownText;     ///< Until the next point.
    Weak<Text> _refillText;        ///< How much cash or gold brings now.
    Weak<SceneObject> purchaseGO;  ///< For a refill that is free.
    Weak<SceneObject> cashGO;
    Weak<SceneObject> goldGO;
    Weak<Text> cashTxt;
    Weak<Text> goldTxt;

    std::pair<int, int> _shown{-1, -1};
    bool _isBusy = false;  ///< A refill is under way.
};

}  // namespace menu
