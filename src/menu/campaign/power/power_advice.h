#pragma once

#include <string_view>

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/records/enums/car_enums.h"
#include "engine/core/dictionary.h"
#include "menu/layer.h"

namespace menu {

/// What a player whose car is too weak for the selected stage should do.
enum class SatisfyConditionType { OnSatisfy, ChestAccessory, Upgrade, QuickTurning, ChangeCar, BuyCar };
DESCRIBED_ENUM(SatisfyConditionType);

namespace PowerAdvice {

using AccessoriesByType = Dictionary<AccessoryType, List<Shared<AccessoryData>>>;

struct Fitting {
    AccessoryType Type = AccessoryType::None;
    Shared<AccessoryData> Accessory;
};

/// With its accessories.
int PowerOf(const Shared<CarData>& car);

SatisfyConditionType GetCurrentSatisfyConditionType(const Shared<CarData>& car);
/// The owned ones that fit the car and are not on another.
AccessoriesByType AccessoriesOwnedOnCar(const CarData& car);
/// The first slot that a stronger accessory could take, with that; no accessory when there is none.
Fitting FirstImprovement(const CarData& car);
/// The best of the player's cars that the selected map asks for, if any.
Shared<CarData> BestRequiredCar();

/// Reports what the player does about the missing power.
void TrackAction(std::string_view action);

}  // namespace PowerAdvice
}  // namespace menu
