/*
 * Decides what would help a player whose car lacks the power for the selected stage. The cheaper
 * remedies come first: upgrade the car, then fit stronger accessories already owned, then fill
 * empty slots from chests, and only then think of another car. The popup and the race buttons rely
 * on the same power figure, and FirstImprovement and BestRequiredCar find the very accessory or
 * car behind the advice. Nothing is stored here; each call reads the player's current data.
 */
#include "menu/campaign/power/power_advice.h"

#include <algorithm>
#include <tuple>

#include "data/config/accessory_queries.h"
#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/records/cars/car.h"
#include "data/rules/cars/combat_power.h"
#include "engine/core/describe.h"
#include "menu/campaign/campaign_helper.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "services/analytics/tracking.h"
#include "services/user/user_data.h"

namespace menu {

DESCRIBE_ENUM(SatisfyConditionType, OnSatisfy, ChestAccessory, Upgrade, QuickTurning, ChangeCar, BuyCar);

namespace PowerAdvice {
namespace {

using enum SatisfyConditionType;

int PowerOfPart(const Shared<AccessoryData>& accessory) {
    return CombatPowerHelper::CalculateCombatPower(accessory);
}

List<int> RequiredCars() {
    return ConfigData::GetCarIDRequiresByMapIndex(UserData::MapSelectedOnSectionIndex());
}

/// Of equal power, the one of the better quality.
Shared<AccessoryData> StrongestOf(const List<Shared<AccessoryData>>& accessories) {
    // The pair is compared by power first, and by quality only on a tie. The list must not be
    // empty, because the result of the search is dereferenced; both callers see to that.
    const auto rank = [](const Shared<AccessoryData>& accessory) {
        return std::pair(PowerOfPart(accessory), ConfigData::GetAccessoryById(accessory->itemId)->Quality);
    };
    return *std::ranges::max_element(accessories, {}, rank);
}

SatisfyConditionType AdviceOnCars(const CarData& car) {
    const auto required = RequiredCars();
    // With no car asked for, or with the first of the list already in use, another car is no
    // remedy, so better parts are what remains.
    if (required.IsEmpty() || car.Id == required[0]) return ChestAccessory;
    return BestRequiredCar() ? ChangeCar : BuyCar;
}

SatisfyConditionType AdviceAtMaximumLevel(const CarData& car, int slots) {
    const auto fitted = DataManagerStatic::GetAccessoryDataEquipByCar(car.InstanceID);
    const auto usable = AccessoriesOwnedOnCar(car);
    for (const auto& [type, accessories] : usable) {
        const auto worn = fitted.GetOrDefault(type);
        // An empty slot counts as an improvement whatever the power of the part. The comparison is
        // strict, since swapping for equal power would gain nothing.
        if (!worn || PowerOfPart(StrongestOf(accessories)) > PowerOfPart(worn)) return QuickTurning;
    }
    // With 6 slots and 4 parts fitted, a chest may fill the gap. With 6 fitted, or none at all,
    // the advice turns to cars.
    const bool hasFreeSlot = fitted.Count() > 0 && fitted.Count() < slots;
    return hasFreeSlot ? ChestAccessory : AdviceOnCars(car);
}

}  // namespace

int PowerOf(const Shared<CarData>& car) {
    return CombatPowerHelper::CalculateCombatPower(car, nullptr, true);
}

// The car must not be null. The order of the tests is the order of the advice.
SatisfyConditionType GetCurrentSatisfyConditionType(const Shared<CarData>& car) {
    const auto design = ConfigData::GetCarById(car->Id);
    if (PowerOf(car) >= CampaignHelper::GetPowerRequire(UserData::SelectedStage())) return OnSatisfy;
    if (car->Level != design->LevelMaxUpgrade()) return Upgrade;
    return AdviceAtMaximumLevel(*car, design->SlotCarParts.Count());
}

AccessoriesByType AccessoriesOwnedOnCar(const CarData& car) {
    auto usable = AccessoriesByType::New();
    const auto isFree = [&](const Shared<AccessoryData>& accessory) {
        // Parts are looked up by the car's Id, which copies of a car share, but fitted to one copy
        // by InstanceID. A part on another copy is therefore left out, while one on this car stays
        // in.
        return accessory->carDataEquipId.IsNullOrEmpty() || accessory->carDataEquipId == car.InstanceID;
    };
    for (const auto& [type, owned] : DataManagerStatic::GetAccessoryDataOwnedByCar(car.Id)) {
        const auto free = owned.Where(isFree);
        // Types without a free part get no entry, so lists taken from the result by iteration have
        // at least one element.
        if (!free.IsEmpty()) usable.Set(type, free);
    }
    return usable;
}

Fitting FirstImprovement(const CarData& car) {
    const auto usable = AccessoriesOwnedOnCar(car);
    // Goes in the order of the car's configured slots and stops at the first gain, which need not
    // be the largest.
    for (const auto& slot : ConfigData::GetCarById(car.Id)->SlotCarParts) {
        const auto accessories = usable.GetOrDefault(slot->Type);
        if (accessories.IsEmpty()) continue;

        const auto best = StrongestOf(accessories);
        const auto worn = DataManagerStatic::GetAccessoryCarEquip(car.InstanceID, slot->Type);
        if (!worn || PowerOfPart(worn) < PowerOfPart(best)) return {slot->Type, best};
    }
    return {};
}

Shared<CarData> BestRequiredCar() {
    const auto required = RequiredCars();
    const auto cars =
        DataManagerStatic::CarDataOwnerList().Where([&](const auto& car) { return required.Contains(car->Id); });
    if (cars.IsEmpty()) return nullptr;
    // Quality outranks power: a car of quality 3 with power 500 beats one of quality 2 with power
    // 900. The Id settles what is still equal, so the choice does not hang on the order of the
    // list.
    return *std::ranges::max_element(
        cars, {}, [](const Shared<CarData>& car) { return std::tuple(car->Quality, PowerOf(car), car->Id); });
}

void TrackAction(std::string_view action) {
    FirebaseManager::LogTrackingPlayerActionOnCombatPowerPopup(
        UserData::Current().CurrentTriggerStartRaceSessionID.Str(),
        std::to_string(UserData::MapSelectedOnSectionIndex() + 1), UserData::GetGameId(), action);
}

}  // namespace PowerAdvice
}  // namespace menu
