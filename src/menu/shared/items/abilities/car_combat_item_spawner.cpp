/*
 * Shows a car's combat skill icon and a row of cells for its combat items. The two SetupData
 * overloads differ in how they work out the item levels, and both then hand them to Show. Show
 * records the car, looks up its design and fills the cells from a pool.
 */
#include "menu/shared/items/abilities/car_combat_item_spawner.h"

#include "data/config/car_queries.h"
#include "data/rules/cars/car_stats.h"
#include "engine/core/describe.h"
#include "ui/setters/safe_setters.h"

namespace menu {

DESCRIBE(CarCombatItemSpawner, FIELD(combatSkillIconSO), FIELD(combatSkillImg).Optional(), FIELD(combatItemElementPF),
         FIELD(combatItemContainer));

Task<> CarCombatItemSpawner::SetupData(Shared<data::CarData> carData, bool /*async*/) {
    if (carData) Show(carData, TUtilitis::GetCombatItemLevelByCarData(carData, nullptr, true));
    co_return;
}

Task<> CarCombatItemSpawner::SetupData(Shared<data::CarData> carData, List<Shared<AccessoryData>> accessories,
                                       bool async) {
    if (async) co_await WaitFrames(2, DestructionToken());
    if (carData) Show(carData, TUtilitis::GetCombatItemLevelByCarDataExtend(carData, accessories));
}

void CarCombatItemSpawner::Show(const Shared<data::CarData>& carData, const List<Shared<CombatItemLevel>>& levels) {
    CarData = carData;
    CarInfo = ConfigData::GetCarById(carData->Id);
    // Without a design the skill icon stays as it was, but the item cells are still filled.
    if (CarInfo)
        QuorUtils::TrySetSprite(combatSkillImg, combatSkillIconSO->GetIconDisplay(CarInfo->CombatSkillId).icon);

    // The pool is built on the first call and kept for later ones.
    if (!_combatItemElementHolder) _combatItemElementHolder.emplace(combatItemElementPF, combatItemContainer);
    _combatItemElementHolder->BeginSetup();
    for (const auto& level : levels) _combatItemElementHolder->Get()->SetupData(level);
    _combatItemElementHolder->EndSetup();
}

}  // namespace menu
