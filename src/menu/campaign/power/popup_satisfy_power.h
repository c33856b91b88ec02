#pragma once

#include <vector>

#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/campaign/power/car_recommend_panel.h"
#include "menu/campaign/power/power_advice.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// On a button that belongs to one piece of advice.
class ButtonSatisfy : public Component {
public:
    DESCRIBED(ButtonSatisfy);

    menu::SatisfyConditionType SatisfyConditionType() const { return _satisfyConditionType; }

private:
    menu::SatisfyConditionType _satisfyConditionType{};
};

struct PowerConditionData {
    DESCRIBED(PowerConditionData);

    int difficultThreshold = 0;  ///< The power that is missing has to exceed it.
    Weak<Sprite> sprite;
};

/// A car's power beside what the stage asks for, with a picture of how hard the race would be.
class PowerCondition : public Component {
public:
    DESCRIBED(PowerCondition);

    void LoadSatisfyTextAndSprite(int carEquipedPowerValue, int powerRequire);

private:
    Weak<Image> _iconSatisfy;
    Weak<Text> _powerText;
    std::vector<PowerConditionData> _difficultThresholds;  ///< From the smallest gap to the largest.
    int _difficulty = 0;
};

/// Says that the car is too weak for the stage, and offers the one thing that helps most. It closes by itself once the
/// car has the power.
class PopupSatisfyPower : public LayerBase {
public:
    DESCRIBED(PopupSatisfyPower);

    void InitLayer();

private:
    void WhenCreated() override;

    void OnHidePopup();
    void OnUpgradeCarEquiped();
    void OnQuickTurning();
    void OnChangeCar();
    void OnPlayAnyway();

    void LoadData();
    void LoadSatisfyPowerLayout(SatisfyConditionType type);
    /// Fills the offer of a car with the one that suits the map.
    void ActiveRecommendCarPanel();
    void LoadSuccessContent();
    void CheckAndShowPopupReadyToRace();

    Weak<Text> _descriptionContent;
    std::vector<Weak<ButtonSatisfy>> _listButtonSatisfy;
    Weak<SceneObject> _buttonGroup;
    Weak<SceneObject> _upgradeSuccess;
    Weak<SceneObject> _successBanner;
    Weak<Text> _successText;
    Weak<PowerCondition> _powerCondition;
    Weak<CarRecommendPanel> _carRecommendPanel;
    Weak<Text> _upgradePrice;

    bool changed = false;  ///< This showing has been reported.
    bool _isOnHide = true;
};

}  // namespace menu
