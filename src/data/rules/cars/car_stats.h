#pragma once

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_base_index.h"
#include "data/records/cars/car_data.h"

// A car's four stats, its payload and its combat-item levels. Every result is a new record or list.

namespace data::TUtilitis {

/// The stats of a car model at a level, with remote overrides and adaptive acceleration. Not rounded.
Shared<CarBaseIndex> GetBaseIndexByLevelRemote(int carId, int level);

/// The stats of a car with `accessories`, to two decimals; zeros without a car. When the list is empty,
/// `includeAccessory` takes those that are fitted to the car. With `usePayload`, overload lowers the stats.
Shared<CarBaseIndex> GetCarIndex(const Shared<CarData>& carData, const List<Shared<AccessoryData>>& accessories,
                                 bool includeAccessory, bool usePayload);
/// For another player's car, or an imagined one: only the listed accessories count, and overload does not.
Shared<CarBaseIndex> GetCarIndexExtend(const Shared<CarData>& carData, const List<Shared<AccessoryData>>& accessories,
                                       bool includeAccessory);
/// The car's maximum stats, with remote ranges in place of the design's. Not rounded.
Shared<CarBaseIndex> GetCarMaxIndexValueRemote(const Shared<CarData>& carData);
/// An acceleration as the menus show it for that car model, to one decimal.
float ConvertAccelerationByCar(float acceleration, int carId);

int CalculateTotalPayload(const List<Shared<AccessoryData>>& accessories);
/// Whether the accessories weigh more than the car can carry.
bool CheckOverPayload(const Shared<CarData>& carData, const List<Shared<AccessoryData>>& accessories);

/// The car's combat items, raised by its accessories if `isIncludeAccessory`. A null list means those that are fitted.
List<Shared<CombatItemLevel>> GetCombatItemLevelByCarData(const Shared<CarData>& carData,
                                                          const List<Shared<AccessoryData>>& accessories,
                                                          bool isIncludeAccessory);
/// The same with the listed accessories only.
List<Shared<CombatItemLevel>> GetCombatItemLevelByCarDataExtend(const Shared<CarData>& carData,
                                                                const List<Shared<AccessoryData>>& accessories);

}  // namespace data::TUtilitis
