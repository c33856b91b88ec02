/*
 * Opens the workshop and its popups around one accessory, the first in the owner's list that has a
 * fused form. Both the workshop and the fuse popup ask FirstToFuse, so they show the same one
 * while the list stays unchanged.
 */
#include "menu/workshop/fuse_selection.h"
#include "menu/workshop/open.h"
#include "net/store/garage/accessories.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

/// The first that can still be fused.
Shared<AccessoryData> FirstToFuse() {
    // FusedForm serves as the test here and as the result to show in OpenFusedAccessory.
    return DataManagerStatic::AccessoryDataOwnerList().Find([](const auto& each) { return menu::FusedForm(each); });
}

void OpenFusedAccessory() {
    const auto accessory = FirstToFuse();
    menu::ShowPopupFuseAccessory(
        {accessory, menu::FusedForm(accessory), DataManagerStatic::AccessoryDataOwnerList().Slice(1, 5)});
}

const ScreenSet workshopScreens{
    {LayerType::WorkShopLayer, [] { menu::ShowWorkShopLayer({.AccessoryData = FirstToFuse()}); }},
    {LayerType::PopupUpgradeWorkShop, [] { menu::ShowPopupUpgradeWorkShop(); }},
    {LayerType::PopupFuseAccessory, OpenFusedAccessory, "Figures"},
};

}  // namespace
}  // namespace driver
