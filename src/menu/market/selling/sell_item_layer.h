#pragma once

#include "engine/gui/controls/button.h"
#include "engine/gui/controls/input_field.h"
#include "engine/gui/controls/toggle.h"
#include "menu/market/goods/market_car_info.h"
#include "menu/market/open.h"
#include "menu/market/selling/listing_terms.h"
#include "menu/shared/items/accessories/accessory_detail_info.h"
#include "menu/shared/items/accessories/accessory_detail_preview.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Shows a car or an accessory, and takes the price and the time for which the player offers it. For what is on offer
/// it shows these, and takes it back.
class MarketSellItemLayer : public LayerBase {
public:
    DESCRIBED(MarketSellItemLayer);

    void SetupData(MarketSellItemLayerData data);

private:
    void WhenCreated() override;

    void ShowInventoryInfo();
    void InitUIPanel();
    /// The terms, the notice and the buttons.
    void Refresh();
    std::string Notice() const;
    bool HasSlot() const;

    void HandleOnPriceInputChanged(std::string text);
    void OnDurationChange(bool isOn);

    void HandleClickListButton();
    Task<> TakeAccessoriesOff();
    void AskForConfirmation();
    void HandleUnlistButtonClicked();
    void HandleUserClickUnlockSlotButton();
    void Close();

    Weak<SceneObject> carPanel;
    Weak<MarketCarInfo> listingCarInfoController;
    Weak<SceneObject> accessoryPanel;
    Weak<AccessoryDetail_Info> listingAccessoryInfoController;
    Weak<AccessoryDetail_Preview> accPreviewController;
    Weak<InputField> _priceInputField;
    Weak<Toggle> halfDayToggle;
    Weak<Toggle> fullDayToggle;
    Weak<SceneObject> listingToggleParentTrans;
    Weak<SceneObject> viewOnlyListingDurationTrans;
    Weak<Text> remainingTime;
    Weak<ListingTerms> terms;
    Weak<Text> inventoryNotiText;
    Weak<Button> listButton;
    Weak<Button> unlistButton;
    Weak<Button> UnLockSlotButton;

    MarketSellItemLayerData Data;
    int _currentPrice = 0;  ///< 0 while none has been entered.
};

}  // namespace menu
