#pragma once

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car.h"
#include "engine/animation/tween.h"
#include "menu/shared/items/abilities/combat_item_cells.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// A car's skill and combat items in two columns. A tap explains one.
class UpgradeCombatItemSpawner : public Component {
public:
    DESCRIBED(UpgradeCombatItemSpawner);

    // The last call decides what is shown. Nothing happens without a car, or without its design.

    void InitData(Shared<CarData> carData);
    Task<> SetupCarSkill(Shared<CarData> carData);
    /// As if the car carried those.
    Task<> SetupCarSkill(Shared<CarData> carData, List<Shared<AccessoryData>> accessories);
    /// With another accessory in one slot. Each item shows the level that it would have, in green or red.
    Task<> SetupCarSkill(Shared<CarData> carData, AccessoryType type, Shared<AccessoryData> accessoryData);

    void OnShowCombatItemInfo(Shared<CombatItemLevel> item);
    void OnShowCarCombatSkillInfo(Shared<CarData> carData);

    /// Lets the items pulse one after the other, for the tutorial.
    void OnShowCarIntroSkillTutorial();
    void OnKillIntroSkillTutorial();

    int MainSkillLevel() const;
    /// Colours the skill's level against another car's.
    void CompareMainSkillLevel(int comparedLevel);

    List<Weak<UpgradeCombatItemElement>> ListCurrentItems() const { return _combatItemElementHolder.Data(); }

private:
    void WhenCreated() override;
    void Show(const List<Shared<CombatItemLevel>>& levels, const List<Shared<CombatItemLevel>>& changed);

    Weak<CarMainSkillIconSO> carMainSkillIconSO;
    Weak<Image> carMainSkillImg;
    Weak<Text> carMainSkillLevelTxt;
    Weak<UpgradeCombatItemElement> combatItemElementPF;
    Weak<Transform> combatItemContainerLeft;
    Weak<Transform> combatItemContainerRight;

    Shared<CarData> _carData;
    Shared<Car> _carInfo;
    MonoPool<UpgradeCombatItemElement> _combatItemElementHolder;
    Tween _introSkillTutSequence;
};

}  // namespace menu
