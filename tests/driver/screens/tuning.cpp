#include "menu/tuning/open.h"
#include "net/store/garage/cars.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

void OpenCar() {
    ShowUpgradeCarLayer(
        {.CarInstanceId = DataManagerStatic::CarDataEquip()->InstanceID, .LayerType = LayerType::GarageLayer}, {});
}

const ScreenSet tuningScreens{{LayerType::UpgradeCarLayer, OpenCar}};

}  // namespace
}  // namespace driver
