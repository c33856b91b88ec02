/*
 * Checks the dots that mark new accessories. One new spoiler is put into the player data, a small
 * screen with two tabs is built around the control, and events ask it to refresh. The dots must
 * follow the flag of the part, and the bottom bar is told to reload only once nothing is new.
 */
#include "menu/garage/accessory_notify.h"

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/records/player/player_data.h"
#include "engine/gui/controls/toggle.h"
#include "menu/garage/events.h"
#include "net/store/garage/accessories.h"
#include "net/store/player.h"
#include "services/events/store_events.h"
#include "tests/support/content/gui_test.h"
#include "tests/support/game/root_test.h"

namespace menu {
namespace {

using AccessoryDots = test::WithRoot<test::GuiTest>;

TEST_F(AccessoryDots, ShowWhereSomethingIsNewAndTellTheBarWhenNothingIs) {
    const auto spoiler = New<AccessoryData>({.instanceId = "part", .itemId = 10141, .isNew = true});
    DataManagerStatic::SetPlayerData(
        New<PlayerData>({.CarDatas = {New<CarData>({.Id = 101})}, .AccessoryDatas = {spoiler}}));
    int reloads = 0;
    EventManager::OnReloadBottomBarNotify += [&] { ++reloads; };
    ShowScreen(R"(
      GarageAccessoryNotifyControl: {notifyImage: Dot, accessoryTabToggles: [Hood, Spoiler]}
      children:
        - {name: Dot, size: 32, box: $red}
        - name: Tabs
          row: 8
          ToggleGroup: {allowSwitchOff: true}
          children:
            - {use: items/InventoryTab, name: Hood, slot: Hood}
            - {use: items/InventoryTab, name: Spoiler, slot: Spoiler})");
    // Reads the tab's own dot, which is separate from the control's overall "Dot" image.
    const auto isLit = [](std::string_view tab) {
        return Named<Inventory_AccessoryTabToggle>(tab)->NotifyObject()->IsActiveSelf();
    };

    EXPECT_TRUE(Named<Image>("Dot")->IsEnabled());
    EventManager::OnUpdateAllTabToggleNotify();
    EXPECT_TRUE(isLit("Spoiler"));
    EXPECT_FALSE(isLit("Hood"));
    EXPECT_EQ(reloads, 0);

    // The player data holds this same shared object, so clearing the flag here changes the store
    // too. The screen learns of it only through the event that follows.
    spoiler->isNew = false;
    EventManager::OnUpdateAllTabToggleNotify();
    EXPECT_FALSE(isLit("Spoiler") || Named<Image>("Dot")->IsEnabled());
    EXPECT_EQ(reloads, 1);
    // The default is the first slot of accessoryTabToggles.
    EventManager::OnLoadAccessoryTypeDefault.Raise();
    EXPECT_TRUE(Named<Toggle>("Hood")->IsOn());
}

}  // namespace
}  // namespace menu
