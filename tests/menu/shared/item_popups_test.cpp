/*
 * Tests two popups that are used again and again: the question before a purchase or sale, and the
 * inventory's filter. The danger in both is what remains from the time before, such as old
 * actions, a picture or choices that were never applied. So the tests open each popup more than
 * once and compare what it shows or lets through.
 */
#include <gmock/gmock.h>

#include "data/records/accessories/accessory_data.h"
#include "data/records/player/player_data.h"
#include "engine/gui/text/text.h"
#include "menu/shared/events/filter_events.h"
#include "menu/shared/filters/inventory_popup_filter.h"
#include "menu/shared/item_popups/open.h"
#include "net/store/garage/accessories.h"
#include "net/store/player.h"
#include "tests/menu/shell/shell_test.h"
#include "ui/layers/open_layer.h"

namespace menu {
namespace {

class ItemPopups : public ShellTest {
protected:
    void SetUp() override {
        ShellTest::SetUp();
        Settle(QuickShowStack({LayerType::GarageLayer}, ShowLayerType::Root));
    }
    static std::string TextOf(std::string_view name) { return Named<Text>(name)->GetText(); }
    static Shared<AccessoryData> Accessory(int design, int combatItem) {
        // The car is read off the design's number: 20211 / 100 gives 202. The design also serves
        // as the instance id, so the lists below can be compared by it.
        return New<AccessoryData>({.instanceId = std::to_string(design),
                                   .itemId = design,
                                   .carDefaultId = design / 100,
                                   .combatItemId = combatItem});
    }
};

TEST_F(ItemPopups, AQuestionKeepsNothingOfTheOneBefore) {
    std::string heard;
    const auto car = New<CarData>({.Id = 202, .Level = 4, .Quality = Quality::Epic});
    Settle(ShowPopupConfirmTransaction({.Type = TransactionType::Sell,
                                        .ItemName = "Boulder",
                                        .ItemData = car,
                                        .Price = New<Price>({.Gold = 12'500}),
                                        .ConfirmAction = [&](const Action<>&) { heard += "sold "; },
                                        .CancelAction = [&] { heard += "kept "; },
                                        .CloseAction = [&] { heard += "closed "; }}));
    EXPECT_EQ(TextOf("NotifyTxt"), "Sell Boulder for <sprite=1> 12,500?");
    // Two quick taps must sell once. Cancel and close are still heard after that, each by its own
    // action.
    Tap("ConfirmButton");
    Tap("ConfirmButton");
    TapAndWait("CancelButton");
    TapAndWait("CloseButton");
    EXPECT_EQ(heard, "sold kept closed ");

    RunSeconds(1);
    // This question leaves out the type, the picture and all actions. It must read as a purchase,
    // without the cell and the cancel button of the sale.
    Settle(ShowPopupConfirmTransaction({.ItemName = "Rim", .Price = New<Price>({.Cash = 500}), .Amount = 3}));
    EXPECT_EQ(TextOf("NotifyTxt"), "Buy 3 Rim for <sprite=0> 500?");
    EXPECT_FALSE(ScreenReader::Find("Cell"));
    EXPECT_FALSE(ScreenReader::Find("CancelButton"));
    TapAndWait("ConfirmButton");
    TapAndWait("CloseButton");
    // The same text as before: neither button has called an action of the first question.
    EXPECT_EQ(heard, "sold kept closed ");
    EXPECT_EQ(Screen(), LayerType::GarageLayer);
}

TEST_F(ItemPopups, AFilterCountsOnceItIsApplied) {
    // Common and legendary front bumpers of a pickup, and a common one of a sports car.
    const List<Shared<AccessoryData>> owned{Accessory(20211, 3), Accessory(20214, 3), Accessory(10111, 2)};
    DataManagerStatic::PlayerData()->AccessoryDatas = owned;
    DataManagerStatic::UpdateListAccessoryData();
    std::vector<std::string> shown;
    // Runs the applied filter over the owned accessories in their order, so shown keeps that order
    // too.
    EventManager::OnApplyFilterAccessory += [&](const Shared<FilterValue>& filter) {
        shown.clear();
        for (const auto& each : owned) {
            if (filter->Accepts(each)) shown.push_back(each->instanceId);
        }
    };
    ShowScreen("{canvas: 18000, children: {use: items/InventoryFilter, name: Filter}}");
    const auto filter = Named<Inventory_PopupFilter>("Filter");
    const auto apply = [&] {
        TapAndWait("ApplyButton");
        // Loads the popup again after applying, so that the next taps find it on the screen.
        filter->OnLoadingFilterItem();
        Settle();
    };
    filter->OnLoadingFilterItem();
    Settle();

    Tap("Common");
    // Common alone lets through 20211 and 10111, whatever their car.
    apply();
    EXPECT_THAT(shown, testing::ElementsAre("20211", "10111"));
    Tap("Legendary");
    Tap("Pickup");
    // Common is still chosen, so either quality will do, but the car must now be a pickup. This
    // adds 20214 and drops 10111.
    apply();
    EXPECT_THAT(shown, testing::ElementsAre("20211", "20214"));

    // A reset that is closed without applying must be forgotten. Applying again after reopening
    // still gives the two pickup parts.
    Tap("ResetButton");
    TapAndWait("CloseButton");
    filter->OnLoadingFilterItem();  // Nothing has been applied since.
    Settle();
    apply();
    EXPECT_THAT(shown, testing::ElementsAre("20211", "20214"));
    Tap("ResetButton");
    // This time the reset is applied, so nothing is filtered and all three come through.
    apply();
    EXPECT_EQ(shown.size(), 3u);
}

}  // namespace
}  // namespace menu
