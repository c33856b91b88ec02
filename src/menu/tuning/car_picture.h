#pragma once

#include "data/records/cars/car_data.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// Takes the car's thumbnail anew, once the stand has settled after a change.
Task<> RefreshCarPicture(Shared<CarData> car);

}  // namespace menu
