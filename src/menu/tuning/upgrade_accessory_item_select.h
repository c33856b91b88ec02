#pragma once

#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "menu/shared/items/accessories/accessory_guide_item.h"
#include "menu/shared/items/accessories/upgrade_accessory_item.h"
#include "menu/shared/prices/price_buttons.h"

namespace menu {

/// Lies over the accessory that the player has picked from a slot's list, with what can be done with it. The car on the
/// stand wears that accessory meanwhile.
class UpgradeAccessoryItemSelect : public GuiComponent {
public:
    DESCRIBED(UpgradeAccessoryItemSelect);

    /// The car shakes for a part that has been tapped, or that it does not have on yet.
    void Show(const UpgradeAccessoryItemData& item, bool isTapped);
    /// For sale.
    void Show(const AccessoryGuideItemData& item);
    /// Puts back what the car has on.
    void Hide();
    void ShowHandTap() { _buttonHandTap->SetActive(true); }

private:
    void WhenCreated() override;
    void FollowTutorials();
    void EachFrame() override;
    void LateInFrame() override { GetObject()->SetAsLastSibling(); }

    void Present(Shared<data::AccessoryData> accessory, Shared<data::CarData> car, bool isTapped);
    Task<> PreviewOnCar(bool isTapped);
    void ResetAccessoryEquip() const;
    void ShowState();

    Task<> OnEquipAccessoryData();
    Task<> OnUnEquipAccessoryData();
    Task<bool> BuyGuide(PriceType priceType, Bill bill);
    void OnCloseSelectItem();
    void ShowInfoAccessoryData();
    void OnLockAccessorySuccess(String instanceId, bool isLock);
    void Track(std::string_view action) const;
    void TrackPurchase() const;
    void TrackTuning(std::string_view action) const;

    void OnShowUpgradeSelectItemTutorial(bool isOn);
    void OnShowWSUpgradeSelectItemTutorial(bool isOn);
    Task<> OnCompleteGarageTutSection01();

    Weak<AccessoryDataItem> accessoryDataItem;
    ComparisonArrows _arrows;
    Weak<Text> InfoText;
    std::vector<Weak<Button>> InfoButtons;
    Weak<Button> EquipButton;
    Weak<Button> UnEquipButton;
    Weak<Button> exitButton;
    Weak<PriceButtons> _priceButtons;
    Weak<SceneObject> lockGO;     ///< Says that the player does not own it.
    Weak<SceneObject> adsNotiGO;  ///< It is had for watching ads.
    Weak<SceneObject> _buttonHandTap;
    Weak<Canvas> canvas;  ///< Lifts the card above a tutorial's dim.

    Shared<data::AccessoryData> _accessory;
    Shared<data::CarData> _car;
    Shared<data::AccessoryGuide> _guide;  ///< Absent for an owned accessory.
    bool _isInGaraTutorial = false;
    bool _isInWSTutorial = false;
};

}  // namespace menu
