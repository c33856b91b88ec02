#pragma once

#include "data/records/cars/car_data.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// Takes the picture that the lists show of a car, once the stand has settled. It is left as it was if the player goes
/// or tries something on meanwhile.
Task<> TakeCarPicture(Shared<CarData> car);
/// After a change that the player has made. The screen is covered until the picture is taken, so it never misses one.
Task<> RefreshCarPicture(Shared<CarData> car);

}  // namespace menu
