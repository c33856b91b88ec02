#pragma once

#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"

namespace data::CarHelper {

/// A car at level 1 in its design's own finishes, with drawn stat rolls and no combat items yet.
Shared<CarData> CreateCarData(const Car& design, Quality quality, String instanceId);
/// A new car of that design, with a drawn quality, combat items and stat rolls. Blank for an unknown design.
Shared<CarData> GenerateCarDataByCarID(int carID);
/// Draws different combat items for a new car, each at level 1.
List<Shared<CombatItemLevel>> GetCarCombatItemLevels(const Shared<Car>& car);

}  // namespace data::CarHelper
