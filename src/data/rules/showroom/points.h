#pragma once

#include "data/records/cars/car_data.h"
#include "data/records/showroom/showroom_data.h"

/// What a showroom is worth to its ranking.
namespace data::Rules {

/// For every level that the showroom has passed.
int ShowRoomLevelPoint(int level);
/// For the owner's cars that stand in it.
int ShowRoomCarPoint(const List<Shared<ShowRoomSlot>>& slots, const List<Shared<CarData>>& ownerCars);

}  // namespace data::Rules
