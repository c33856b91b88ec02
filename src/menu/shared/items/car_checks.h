#pragma once

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "menu/layer.h"

namespace menu::GarageUtilities {

/// Whether the player has accessories for this car model that are still marked as new.
bool CheckNotifyCarData(const Shared<CarData>& car);
/// The same for any of the player's cars.
bool HasGarageOwnerNotify();
/// Whether any of them changes what combat items do to its car. Only the first effect of each kind counts.
bool CheckHasEffect(const List<Shared<AccessoryData>>& accessories);

}  // namespace menu::GarageUtilities
