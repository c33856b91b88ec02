/*
 * Opens the upgrade screens for the equipped car and for one of the player's accessories, both
 * read from the stores at the time of opening.
 */
#include "menu/tuning/open.h"
#include "menu/tuning/popup_upgrade_car_accessory.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

void OpenCar() {
    ShowUpgradeCarLayer({.CarInstanceId = DataManagerStatic::CarDataEquip()->InstanceID}, {});
}

// Takes the last accessory in the owner's list, so that list must not be empty.
void OpenPart() {
    ShowPopupUpgradeAccessory(menu::UpgradeAccessoryItemData{DataManagerStatic::AccessoryDataOwnerList().Last(),
                                                             DataManagerStatic::CarDataEquip()});
}

const ScreenSet tuningScreens{{LayerType::UpgradeCarLayer, OpenCar}, {LayerType::PopupUpgradeAccessory, OpenPart}};

}  // namespace
}  // namespace driver
