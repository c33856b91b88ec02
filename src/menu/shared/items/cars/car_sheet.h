#pragma once

#include "data/records/cars/car_data.h"
#include "engine/gui/controls/slider.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"
#include "menu/shared/items/abilities/combat_item_cells.h"
#include "ui/icons/quality_displays.h"
#include "ui/pools/mono_pool.h"

// What the popups say of a single car, whether the player owns it or not.
namespace menu {

/// A car model: its type, name and picture.
class CarInfoItem : public Component {
public:
    DESCRIBED(CarInfoItem);

    void SetupData(int carId);

private:
    Weak<Text> carTypeTxt;
    Weak<Text> carNameTxt;
    Weak<Image> carIconImg;
};

/// A car that could enter a race.
struct CarTierItemData {
    String CarInstanceID{};  ///< Empty for one that the player does not own.
    int CarID = 0;
    std::string CarSpritePath;
    std::string CarName;
    std::string ClassName;
};

class CarTierItem : public Component {
public:
    DESCRIBED(CarTierItem);

    void LoadCarTierData(const CarTierItemData& data);

private:
    Weak<Image> _carImage;
    Weak<Text> _carName;
    Weak<Text> _carClass;
    Weak<Image> _dimLock;  ///< Over a car that the player does not own.
};

/// One stat: what the car has, and the most that its quality allows.
class CarIndexItem : public Component {
public:
    DESCRIBED(CarIndexItem);

    void SetupData(const Shared<CarData>& carData);

private:
    StatType Type = StatType::Speed;
    Weak<Text> valueTxt;
    Weak<Text> maxValueTxt;
    Weak<Slider> valueSlider;
    Weak<Slider> maxValueSlider;
    float baseMaxIndex = 1;  ///< What fills the bars.
};

/// The car's class, quality and level.
class CarQualityItem : public Component {
public:
    DESCRIBED(CarQualityItem);

    void SetupData(const Shared<CarData>& carData);

private:
    Weak<AccessoryQualityDisplaySO> qualityDisplaySO;
    Weak<CarTierDisplaySO> carTierDisplaySO;
    Weak<Text> tierText;
    Weak<Text> qualityText;
    Weak<Text> levelText;
    Weak<Image> tierImage;
    Weak<Image> qualityBgImg;
};

class CarCombatSkillItem : public Component {
public:
    DESCRIBED(CarCombatSkillItem);

    void SetupData(const Shared<CarData>& carData);

private:
    Weak<CarMainSkillIconSO> carMainSkillIconSO;
    Weak<Image> skillIconImg;
    Weak<Text> skillName;
    Weak<Text> skillDescription;
};

/// The car's combat items, with their own levels.
class CarCombatItemElement : public Component {
public:
    DESCRIBED(CarCombatItemElement);

    void SetupData(const Shared<CarData>& carData);

private:
    void WhenCreated() override { _combatItemElementHolder = {combatItemElementPF, combatItemElementParent}; }

    Weak<CombatItemElement> combatItemElementPF;
    Weak<Transform> combatItemElementParent;
    MonoPool<CombatItemElement> _combatItemElementHolder;
};

}  // namespace menu
