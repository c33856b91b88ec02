#pragma once

#include "menu/shared/items/cars/car_detail.h"
#include "menu/shared/items/cars/car_sheet.h"
#include "menu/shared/items/cars/car_stat_rows.h"

namespace menu {

/// An accessory slot of a car, with the level that opens it if that is to be shown.
class CarLockSlot : public CarDetail_AccessorySlot {
public:
    DESCRIBED(CarLockSlot);

    void SetupData(const SlotCarPart& slot, bool isShowLevel);
};

/// What the popups that show a whole car have in common.
class CarModelSheet : public Component {
public:
    DESCRIBED(CarModelSheet);

    void SetupData(const Shared<CarData>& carData, bool isShowSlotLevel);

private:
    void WhenCreated() override { _carLockSlotHolder = {carLockSlotPF, carSlotLeftTrans}; }

    void SetupCarSlot(const Car& design, bool isShowLevel);

    Weak<Image> carIconImg;
    Weak<CarQualityItem> carQualityItem;
    Weak<CarLockSlot> carLockSlotPF;
    Weak<Transform> carSlotLeftTrans;
    Weak<Transform> carSlotRightTrans;
    std::vector<CarIndexStat> carIndexStats;
    Weak<Text> combatPowerTxt;
    Weak<CarCombatSkillItem> carCombatSkillItem;
    Weak<CarCombatItemElement> carCombatItems;
    MonoPool<CarLockSlot> _carLockSlotHolder;
    CancellationSource _cancellationToken;
};

}  // namespace menu
