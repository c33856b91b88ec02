/*
 * Exercises the garage on a player with three cars: opening it, choosing a car, filtering the list
 * and looking at accessories. The fixture puts the cars into the player data before a test opens
 * the layer, and the tests then act by taps or by raising the events that the rest of the game
 * would send. Which buttons and which card are active shows what the layer has selected.
 */
#include "data/config/car_queries.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "menu/garage/car_garage_item.h"
#include "menu/garage/events.h"
#include "menu/garage/open.h"
#include "menu/shared/car_filter/garage_filter_data.h"
#include "menu/shared/events/car_events.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "tests/menu/shell/shell_test.h"
#include "ui/layers/open_layer.h"

namespace menu {
namespace {

Shared<CarData> OwnedCar(int design, const char* id, Quality quality) {
    return New<CarData>({.Id = design, .InstanceID = id, .Level = 3, .Quality = quality});
}

/// A player with three cars, of which "plain" is equipped.
class Garage : public ShellTest {
protected:
    void SetUp() override {
        StandIns = {"MainPvPLayer", "UpgradeCarLayer", "PlayMatchLayer"};
        ShellTest::SetUp();
        const auto equipped = OwnedCar(101, "plain", Quality::Common);
        equipped->State = CarState::Equipped;
        // Two cars share design 101, so only the instance id tells "twin" from "plain". The
        // equipped one is not first, which keeps a fallback to the first row from passing as the
        // right choice.
        DataManagerStatic::PlayerData()->CarDatas = {OwnedCar(101, "twin", Quality::Epic), equipped,
                                                     OwnedCar(302, "fast", Quality::Legendary)};
        // Has to follow the assignment above, so that the equipped car is looked up in the new
        // list.
        DataManagerStatic::GetCarDataEquipped(true);
    }
    void Open(GarageSelectCarLayerData data) { Settle(ShowGarageSelectLayer(New<GarageSelectCarLayerData>(data))); }
    static bool IsShown(std::string_view name) { return Named(name)->IsActiveInHierarchy(); }
};

TEST_F(Garage, OpensOnTheEquippedCarOrOnTheOneAskedForOnce) {
    Open({.GaragePanelType = GaragePanelType::CarOwner});
    EXPECT_FALSE(IsShown("EquipButton"));
    EXPECT_FALSE(IsShown("SellButton"));
    EXPECT_TRUE(IsShown("AccessoryTab"));

    Open({.GaragePanelType = GaragePanelType::CarOnly, .CarInstanceId = "fast"});
    EXPECT_TRUE(IsShown("EquipButton"));
    EXPECT_FALSE(IsShown("AccessoryTab"));

    // No car has this id, so the sale removes nothing and merely makes the list reload. The
    // request for "fast" is used up by then and the selection returns to the equipped car, which
    // needs no equip button.
    EventManager::OnSellCarDone.Raise("another");
    EXPECT_FALSE(IsShown("EquipButton"));
}

TEST_F(Garage, HasItsOwnTabsAgainWhenAnotherOneAboveItCloses) {
    Open({.GaragePanelType = GaragePanelType::CarOwner});
    TapAndWait("AccessoryTab");
    Settle(ShowGarageLayerWithBack(New<GarageSelectCarLayerData>(), {}));  // As from a room.
    // The upper garage has no accessory tab. Both garages use the same names, so this check fails
    // if the lower one's tabs stay active or the upper one gets them.
    EXPECT_FALSE(IsShown("AccessoryTab"));
    Settle(CloseTopLayer());
    RunSeconds(0.5);
    EXPECT_TRUE(IsShown("AccessoryTab"));
    EXPECT_TRUE(Named<Toggle>("AccessoryTab")->IsOn());
}

TEST_F(Garage, TheOtherRowsMakeRoomForTheCardOfTheChosenCar) {
    Open({.GaragePanelType = GaragePanelType::CarOwner});
    // Measures the area around the button inside the card, not the card's root object.
    const auto card = RectTransform::Of(Named("CarGarageItemSelect")->FindInChildren<Button>())->ParentRect();
    const auto expectRoom = [&](std::string_view chosen) {
        for (const auto& row : Scenes::FindAll<CarGarageItem>()) {
            // The chosen car's own row is left out, as the card is expected to lie over it.
            if (row->CarData->InstanceID != chosen)
                EXPECT_FALSE(card->ScreenRect().Overlaps(RectTransform::Of(row)->ScreenRect())) << chosen;
        }
    };
    expectRoom("plain");

    for (const auto& row : Scenes::FindAll<CarGarageItem>()) {
        if (row->CarData->InstanceID == "twin") EventManager::OnSelectCarGarageItem.Raise(row, false);
    }
    // Gives the rows time to move before their places are compared.
    RunSeconds(1);
    expectRoom("twin");
}

TEST_F(Garage, TheFilterNarrowsTheListUntilItIsFilledAnew) {
    Open({.GaragePanelType = GaragePanelType::CarOwner});
    TapAndWait("FilterBtn");
    // Only "fast" is Legendary. The equipped car is Common, so it drops out and its card goes with
    // it.
    TapAndWait("CarFilter/Legendary");
    TapAndWait("ApplyButton");
    EXPECT_FALSE(IsShown("CarGarageItemSelect")) << "the equipped car is filtered out";

    EventManager::OnSellCarDone.Raise("another");
    EXPECT_FALSE(IsShown("CarGarageItemSelect")) << "a reload keeps the filter";

    // Leaving the tab and coming back fills the list without the filter, unlike the reload above.
    TapAndWait("PackCarTab");
    TapAndWait("CarOwnerTab");
    EXPECT_TRUE(IsShown("CarGarageItemSelect"));
}

TEST_F(Garage, AnAccessoryThatComesWhileTheCarsAreInViewStaysNewUntilItIsSeen) {
    Open({.GaragePanelType = GaragePanelType::CarOwner});
    int seen = 0;
    EventManager::ConfirmAccessoryNew +=
        [&](const List<Shared<AccessoryData>>& accessories) { seen += accessories.Count(); };
    // The part fits design 101, the equipped car, so it belongs to what the accessory tab shows.
    // Until that tab is opened, the update must not confirm it as seen.
    DataManagerStatic::PlayerData()->AccessoryDatas.Add(
        New<AccessoryData>({.instanceId = "bumper", .itemId = 10111, .carDefaultId = 101, .isNew = true}));
    DataManagerStatic::UpdateListAccessoryData();
    EXPECT_EQ(seen, 0);
    TapAndWait("AccessoryTab");
    EXPECT_GT(seen, 0);
}

TEST_F(Garage, AFilterCombinesItsParts) {
    const auto car = OwnedCar(302, "fast", Quality::Legendary);
    const auto design = ConfigData::GetCarById(302);
    struct Case {
        const char* Name;
        GarageFilterData Filter;
        bool Passes;
    };
    // Values of one kind are alternatives, while different kinds must all fit: Rare or Legendary
    // accepts this Legendary car, but a wrong class rejects it in spite of its quality. An empty
    // kind sets no limit. Model 302 is accepted even when listed under another type, and 301 is
    // refused although the type is right.
    const Case cases[] = {
        {"nothing chosen", {}, true},
        {"its quality", {.Qualities = {Quality::Rare, Quality::Legendary}}, true},
        {"another class", {.Categories = {CarCategory::Other}, .Qualities = {Quality::Legendary}}, false},
        {"its model, under any type", {.CarIds = {{CarType::Other, {302}}}}, true},
        {"another model", {.CarTypes = {design->Type}, .CarIds = {{design->Type, {301}}}}, false},
    };
    for (const auto& [name, filter, passes] : cases) EXPECT_EQ(filter.Accepts(*car), passes) << name;
}

}  // namespace
}  // namespace menu
