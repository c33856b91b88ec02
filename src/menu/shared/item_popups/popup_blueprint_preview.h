#pragma once

#include "menu/shared/item_popups/open.h"
#include "menu/shared/items/abilities/popup_combat_item_info_skill.h"
#include "menu/shared/items/cars/car_detail.h"
#include "ui/layers/open_layer.h"

namespace menu {

/// Shows a car model that the player collects fragments of, in full. With enough of them it can be opened here.
class PopupBlueprintPreview : public LayerBase {
public:
    DESCRIBED(PopupBlueprintPreview);

    void SetupData(Shared<BlueprintDataObject> dataObject);
    void HideLayer() override;

    void OnMergeCarClick();
    void ClosePopup() { CloseLayer(LayerType::PopupBlueprintPreview); }
    void OnGetMoreCarFragment();
    void ShowPopupCombatItemInfoSkill();

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    void LoadingBluePrintDetail();
    void OnAddBlueprintFragmentValue(int carID, int blueprintIncreaseValue);
    void Track(const std::string& action) const;

    Weak<CarDetail_AccessoryGroup> _carDetailAccessoryGroup;
    Weak<CarDetail_Stats> _carDetailStats;
    Weak<CarDetail_Skill> _carDetailSkill;
    Weak<Button> _openCarButton;
    Weak<Image> _carIcon;
    Weak<SceneObject> _popupCombatItemInfoSkill;  ///< The template of the panel with all combat items.
    Weak<SceneObject> _instancePopupItemInfoSkill;

    Shared<BlueprintDataObject> _blueprintDataObject;
    CancellationSource _carIconLoad;
};

}  // namespace menu
