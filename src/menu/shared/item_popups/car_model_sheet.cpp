/*
 * Fills the part that whole-car popups share: picture, quality, slots, stats, combat power, skill
 * and combat items. SetupData looks up the design for the picture and the slots, and takes the
 * rest from the given car. It can be called again for another car, since the slot cells come from
 * a pool.
 */
#include "menu/shared/item_popups/car_model_sheet.h"

#include "data/display/icon_keys.h"
#include "data/display/item_facts.h"
#include "data/rules/cars/car_stats.h"
#include "data/rules/cars/combat_power.h"
#include "engine/core/describe.h"
#include "ui/icons/item_pictures.h"

namespace menu {

DESCRIBE(CarLockSlot);
DESCRIBE(CarModelSheet, FIELD(carIconImg), FIELD(carQualityItem), FIELD(carLockSlotPF), FIELD(carSlotLeftTrans),
         FIELD(carSlotRightTrans), FIELD(carIndexStats), FIELD(combatPowerTxt), FIELD(carCombatSkillItem),
         FIELD(carCombatItems));

void CarLockSlot::SetupData(const SlotCarPart& slot, bool isShowLevel) {
    SetupNullItemData(slot.Type, slot.LevelUnlock);
    // Only the text is hidden; the slot has been given its unlock level either way.
    _levelUnlockText->GetObject()->SetActive(isShowLevel);
}

void CarModelSheet::SetupData(const Shared<CarData>& carData, bool isShowSlotLevel) {
    const auto design = QuorUtils::GetCarByCarData(carData);
    ui::ShowLatest(carIconImg, IconKeys::OfFullCar(*design), _cancellationToken);
    carQualityItem->SetupData(carData);
    SetupCarSlot(*design, isShowSlotLevel);

    const auto stats = TUtilitis::GetCarIndex(carData, nullptr, true, true);
    // Each row picks its own stat out of the shared result and sets it against the maximum for
    // this car.
    for (auto& row : carIndexStats) row.SetupData(row.GetCarIndex(*stats), row.GetCarMaxIndex(carData));
    combatPowerTxt->SetText(std::to_string(CombatPowerHelper::CalculateCombatPower(carData, nullptr, true)));
    carCombatSkillItem->SetupData(carData);
    carCombatItems->SetupData(carData);
}

void CarModelSheet::SetupCarSlot(const Car& design, bool isShowLevel) {
    bool isLeft = true;
    _carLockSlotHolder.BeginSetup();
    for (const auto& slot : design.SlotCarParts) {
        // Slots alternate between the sides, so five of them put the first, third and fifth on the
        // left and the other two on the right. The parent is passed each time because a reused
        // cell may have stood on the other side.
        _carLockSlotHolder.Get(true, isLeft ? carSlotLeftTrans : carSlotRightTrans)->SetupData(*slot, isShowLevel);
        isLeft = !isLeft;
    }
    _carLockSlotHolder.EndSetup();
}

}  // namespace menu
