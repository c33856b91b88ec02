#pragma once

#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "menu/shared/items/abilities/combat_item_cells.h"
#include "menu/shared/items/cars/car_data_object.h"
#include "ui/icons/quality_displays.h"
#include "ui/pools/mono_pool.h"

// The panels that make up the sheet of a car model.
namespace menu {

/// How many fragments of a car the player has.
class FragmentBar : public Component {
public:
    DESCRIBED(FragmentBar);

    /// The bar is full when `needed` is 0.
    void Show(int owned, int needed);

private:
    Weak<Text> _progressText;
    Weak<Image> _progressRectTransform;
    std::vector<Weak<Sprite>> _listSpritesProgress;  ///< While collecting, and when complete.
};

/// A slot of the car, with the level that opens it.
class CarDetail_AccessorySlot : public Component {
public:
    DESCRIBED(CarDetail_AccessorySlot);

    void SetupNullItemData(data::AccessoryType accessoryType, int levelUnlock);
    data::AccessoryType AccessoryType() const { return _accessoryType; }

protected:
    Weak<Text> _levelUnlockText;

private:
    data::AccessoryType _accessoryType = data::AccessoryType::None;
    std::vector<Weak<Image>> _accessoryIcons;
    Weak<AccessoryIconDefaultSO> _accessoryIconDefaultSO;
};

/// The car's name, its slots in two columns, and the fragments.
class CarDetail_AccessoryGroup : public Component {
public:
    DESCRIBED(CarDetail_AccessoryGroup);

    void LoadCarData(const Shared<BlueprintDataObject>& blueprintDataObject);

private:
    void WhenCreated() override;

    Weak<Text> _nameTxt;
    Weak<Text> _subNameTxt;
    Weak<CarDetail_AccessorySlot> _accessoryItemSource;
    Weak<Transform> _leftItemContainer;
    Weak<Transform> _rightItemContainer;
    Weak<FragmentBar> _fragmentBar;
    MonoPool<CarDetail_AccessorySlot> _leftPool;
    MonoPool<CarDetail_AccessorySlot> _rightPool;
};

/// Its combat skill. The button explains that in full.
class CarDetail_Skill : public Component {
public:
    DESCRIBED(CarDetail_Skill);

    void LoadSkillData(const SkillData& skillData);

    Action<> ClickAction;  ///< Runs before the explanation opens.

private:
    void WhenCreated() override;

    Weak<Image> _skillIcon;
    Weak<Text> _skillNameTxt;
    Weak<Text> _skillDescriptionTxt;
    Weak<Button> _skillInfoButton;
    Weak<CarMainSkillIconSO> _carMainSkillIconSO;
    SkillData _skillData;
};

/// The stat value that fills a bar.
struct CarIndexMaxValue {
    DESCRIBED(CarIndexMaxValue);

    data::StatType StatType = data::StatType::Speed;
    float CarIndexMax = 0;
};

/// The game's is the asset `CarStatMaxIndexSO`.
class CarStatMaxIndexSO : public Asset {
public:
    DESCRIBED(CarStatMaxIndexSO);

    float GetCarIndexMaxByStatType(data::StatType statType) const;

private:
    std::vector<CarIndexMaxValue> ListCarStatMaxIndex;
};

/// The range of one stat, as a bar within a bar.
class StatItem : public Component {
public:
    DESCRIBED(StatItem);

    virtual void LoadStatData(Vector2D statValues);
    /// Only the number; none for 0.
    virtual void LoadStatData(float statValue);
    StatType Type() const { return _type; }

protected:
    void ShowBar(Weak<RectTransform> bar, float value, float fullValue);

    StatType _type = StatType::Speed;
    Weak<Text> _valueText;
    Weak<RectTransform> _fillRecttransform;
    Weak<RectTransform> _fillMaxRecttransform;

private:
    void WhenCreated() override;

    Weak<Image> _icon;
    Weak<CarStatMaxIndexSO> _carStatMaxIndexSO;
    std::vector<Weak<Sprite>> _listSpriteIcon;  ///< By `StatType`.
    bool _isActiveProgress = true;
};

/// One value of a stat, with the value that fills the bar.
class StatItem_Single : public StatItem {
public:
    DESCRIBED(StatItem_Single);

    void LoadStatData(Vector2D statValues) override;
    using StatItem::LoadStatData;
};

/// All four, with the power.
class CarDetail_Stats : public Component {
public:
    DESCRIBED(CarDetail_Stats);

    void LoadCarData(const Shared<BlueprintDataObject>& blueprintDataObject);

private:
    std::vector<Weak<StatItem>> _statItems;
    Weak<Text> _powerTxt;
};

/// A fixed row of combat items, lit for those that the car has.
class CarDetail_Items : public Component {
public:
    DESCRIBED(CarDetail_Items);

    void LoadCarItemData(const List<CarCombatItemData>& combatItemDatas);

private:
    std::vector<Weak<CarCombatItemLevelExtend>> _carItems;
};

/// The name of a car's tier.
class ClassCarType : public Component {
public:
    DESCRIBED(ClassCarType);

    void LoadTierData(int tier);
    int TierID = 0;

private:
    Weak<Text> _classText;
};

}  // namespace menu
