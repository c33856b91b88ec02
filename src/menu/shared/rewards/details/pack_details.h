#pragma once

#include "menu/shared/items/cars/car_sheet.h"
#include "menu/shared/rewards/details/popup_place_setup.h"
#include "menu/shared/rewards/open.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// A bubble that explains a tapped item. Its closing raises `EventManager::OnHidePopupPackInfo`.
class PopupPackDetail : public LayerBase {
public:
    DESCRIBED(PopupPackDetail);

    void HideLayer() override;

protected:
    Weak<PopupPlaceSetup> popupPlaceSetup;
};

class PopupPackDetailCar : public PopupPackDetail {
public:
    DESCRIBED(PopupPackDetailCar);

    void InitData(const PopupPackDetailCarData& data);

private:
    Weak<CarQualityItem> carQualityItem;
    Weak<Text> carNameTxt;
    Weak<Text> combatPowerTxt;
    Weak<Image> carIconImg;
    std::vector<Weak<CarIndexItem>> carIndexItems;
    Weak<CarCombatSkillItem> carCombatSkillItem;
    Weak<Transform> panel;
    Weak<Text> _carPayloadText;
};

/// For currencies, and for what a car wears.
class PopupPackDetailReward : public PopupPackDetail {
public:
    DESCRIBED(PopupPackDetailReward);

    void InitData(const PopupPackDetailRewardData& data);

private:
    Weak<Text> titleText;
    Weak<Image> iconImage;
    Weak<Text> descriptionText;
};

}  // namespace menu
