/*
 * Shows a car's main skill and its combat items in two columns, with the gain or loss that another
 * accessory would bring. The SetupCarSkill overloads store the car through InitData, work out one
 * or two lists of item levels and pass them to Show. Show pairs the lists by index and fills the
 * pooled cells. The tutorial pulse and outside callers then reach the same cells through
 * ListCurrentItems, so it has to start after a setup to find them.
 */
#include "menu/shared/items/abilities/upgrade_combat_item_spawner.h"

#include "data/config/car_queries.h"
#include "data/display/level_texts.h"
#include "data/rules/cars/car_stats.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "menu/shared/items/abilities/popup_skill_info.h"
#include "menu/shared/items/garage_tracking.h"
#include "net/store/garage/accessories.h"
#include "ui/setters/safe_setters.h"

namespace menu {

DESCRIBE(UpgradeCombatItemSpawner, FIELD(carMainSkillIconSO), FIELD(carMainSkillImg).Optional(),
         FIELD(carMainSkillLevelTxt), FIELD(combatItemElementPF), FIELD(combatItemContainerLeft),
         FIELD(combatItemContainerRight));

void UpgradeCombatItemSpawner::WhenCreated() {
    _combatItemElementHolder = {combatItemElementPF, combatItemContainerLeft};
}

void UpgradeCombatItemSpawner::InitData(Shared<CarData> carData) {
    // A null car leaves the previous one stored, so callers check their own argument again after
    // this call.
    if (!carData) return;
    _carData = carData;
    _carInfo = ConfigData::GetCarById(carData->Id);
}

Task<> UpgradeCombatItemSpawner::SetupCarSkill(Shared<CarData> carData) {
    return SetupCarSkill(carData,
                         carData ? DataManagerStatic::GetListAccessoryEquipOnCar(carData->InstanceID) : nullptr);
}

Task<> UpgradeCombatItemSpawner::SetupCarSkill(Shared<CarData> carData, List<Shared<AccessoryData>> accessories) {
    InitData(carData);
    if (!carData || !_carInfo) co_return;

    const auto levels = TUtilitis::GetCombatItemLevelByCarDataExtend(carData, accessories);
    // Passing the same list twice makes every difference 0, so the cells show plain levels.
    Show(levels, levels);
}

Task<> UpgradeCombatItemSpawner::SetupCarSkill(Shared<CarData> carData, AccessoryType type,
                                               Shared<AccessoryData> accessoryData) {
    InitData(carData);
    if (!carData || !_carInfo) co_return;

    auto equipped = DataManagerStatic::GetAccessoryDataEquipByCar(carData->InstanceID);
    // These levels must be taken before Set puts the new accessory into the map. Taken afterwards,
    // both lists would be equal and no change would show.
    const auto levels = TUtilitis::GetCombatItemLevelByCarDataExtend(carData, equipped.Values());
    equipped.Set(type, accessoryData);
    Show(levels, TUtilitis::GetCombatItemLevelByCarDataExtend(carData, equipped.Values()));
}

// Both lists must hold the same items in the same order, and changed must be at least as long as
// levels, since the index of one is used in the other.
void UpgradeCombatItemSpawner::Show(const List<Shared<CombatItemLevel>>& levels,
                                    const List<Shared<CombatItemLevel>>& changed) {
    QuorUtils::TrySetSprite(carMainSkillImg, carMainSkillIconSO->GetIconDisplay(_carInfo->CombatSkillId).icon);
    carMainSkillLevelTxt->SetText(QuorUtils::GetLevelTxt(MainSkillLevel()));
    carMainSkillLevelTxt->SetColor(Colors::White);

    _combatItemElementHolder.BeginSetup();
    for (int index = 0; index < levels.Count(); ++index) {
        const auto item = levels[index];
        const auto cell =
            _combatItemElementHolder.Get(true, index % 2 == 0 ? combatItemContainerLeft : combatItemContainerRight);
        // An item at level 4 that would reach 6 gets a levelAdd of 2 and shows "6/10". The tap
        // opens the item from levels, so the popup starts at 4.
        cell->SetupData(item, changed[index]->Level - item->Level,
                        Bind(this, [this, item] { OnShowCombatItemInfo(item); }));
    }
    _combatItemElementHolder.EndSetup();
}

void UpgradeCombatItemSpawner::OnShowCombatItemInfo(Shared<CombatItemLevel> item) {
    TrackOnCarScreen("ui_garage_ownedcar_detail_car{0}_info_item",
                     "ui_mainmenu_prerace_map{0}_stage{1}_car{2}_info_item", _carInfo ? _carInfo->Id : 0);
    // The qualifier is needed because the member of the same name hides the free function that
    // opens the popup.
    menu::OnShowCombatItemInfo(item, false);
}

void UpgradeCombatItemSpawner::OnShowCarCombatSkillInfo(Shared<CarData> carData) {
    menu::OnShowCarCombatSkillInfo(carData, false);
}

void UpgradeCombatItemSpawner::OnShowCarIntroSkillTutorial() {
    constexpr float PulseSeconds = 0.4f;
    constexpr float PulseScale = 1.2f;
    // A running pulse is ended first, so that two sequences never scale the same backgrounds.
    OnKillIntroSkillTutorial();

    const auto cells = ListCurrentItems();
    // Rounded up, because the left column gets the extra cell when the count is odd: 5 cells give
    // 3.
    const int leftCount = (cells.Count() + 1) / 2;
    const auto round = Tweens::Sequence(this);
    for (int index = 0; index < cells.Count(); ++index) {
        const auto background = cells[index]->BgImage()->GetTransform();
        // The pulse runs down the left column and then the right one. With 5 cells, indexes 0, 2,
        // 4 take turns 0, 1, 2, and indexes 1, 3 take turns 3, 4.
        const int turn = index % 2 == 0 ? index / 2 : leftCount + index / 2;
        // Turns start 0.2 seconds apart, half a pulse, so each cell starts to grow as the one
        // before starts to shrink. Turn 3 starts at 0.6 seconds and is back to normal size at 1.0.
        const float start = static_cast<float>(turn) * PulseSeconds / 2;
        round.Insert(start, Tweens::Scale(background, PulseScale, PulseSeconds / 2))
            .Insert(start + PulseSeconds / 2, Tweens::Scale(background, 1.0f, PulseSeconds / 2));
    }
    // The sequence may be killed in the middle of a pulse, so the scale is put back to 1. The list
    // is captured by copy, and cells that are gone by then are skipped.
    _introSkillTutSequence = round.Repeat(Tween::Forever).OnKill(Bind(this, [cells] {
        for (const auto& cell : cells)
            if (cell) cell->BgImage()->GetTransform()->SetLocalScale({1, 1, 1});
    }));
}

void UpgradeCombatItemSpawner::OnKillIntroSkillTutorial() {
    _introSkillTutSequence.Kill();
}

int UpgradeCombatItemSpawner::MainSkillLevel() const {
    // Level 1 stands in while no car or design is set, or when the design has no upgrade info for
    // the car's level.
    const auto upgrade = _carData && _carInfo ? _carInfo->GetCarUpgradeInfo(_carData->Level) : nullptr;
    return upgrade ? upgrade->UpgradeCombatSkillLevel : 1;
}

void UpgradeCombatItemSpawner::CompareMainSkillLevel(int comparedLevel) {
    const int level = MainSkillLevel();
    carMainSkillLevelTxt->SetColor(level > comparedLevel   ? Colors::Green
                                   : level < comparedLevel ? Colors::Red
                                                           : Colors::White);
}

}  // namespace menu
