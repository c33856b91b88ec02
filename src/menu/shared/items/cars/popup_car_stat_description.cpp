#include "menu/shared/items/cars/popup_car_stat_description.h"

#include "engine/core/describe.h"

namespace menu {

DESCRIBE(PopupCarStatDescription);

}  // namespace menu
