#include <gmock/gmock.h>

#include "engine/platform/input.h"
#include "menu/workshop/fuse_effects.h"
#include "menu/workshop/recipes.h"
#include "menu/workshop/workshop_layer.h"
#include "net/store/player.h"
#include "spare/menu/workshop/schematic_recipe_item_over_select.h"
#include "tests/ui/layers/menu_test.h"

namespace menu {
namespace {

class WorkshopTest : public MenuTest {
protected:
    void SetUp() override {
        MenuTest::SetUp();
        DataManagerStatic::SetPlayerData(New<PlayerData>());
        DataManagerStatic::PlayerData()->WorkShop = New<WorkShop>({.Level = 5});
        for (int index = 0; index < 6; ++index) Own("rim" + std::to_string(index), 20251);
        Own("epic", 20253);
    }
    static Shared<AccessoryData> Own(const std::string& id, int design) {
        const auto accessory =
            New<AccessoryData>({.instanceId = id, .itemId = design, .speed = 0.5f, .combatItemId = 3});
        DataManagerStatic::PlayerData()->AccessoryDatas.Add(accessory);
        return accessory;
    }
    void Open(Shared<AccessoryData> main = {}) {
        Settle(ShowWorkShopLayer({.AccessoryData = main}));
        Bench = &Named<WorkShopLayer>("WorkShopLayer")->Selection();
    }
    static std::string TextOf(std::string_view name) { return Named<Text>(name)->GetText(); }
    static int Listed() { return Named<DynamicScrollViewData>("List")->ElementPlaceHolders.Count(); }

    const FuseSelection* Bench = nullptr;
};

TEST_F(WorkshopTest, AnIngredientIsOffTheBenchWhereverItIsTakenOut) {
    Open(DataManagerStatic::PlayerData()->AccessoryDatas.First());
    Tap("CommonSlot/Plus");
    RunSeconds(0.5);
    const int taken = Bench->Ingredients().Count();
    ASSERT_GT(taken, 1);
    EXPECT_EQ(TextOf("CommonSlot/AmountTxt"), std::to_string(taken));
    EXPECT_TRUE(Named("CommonSlot/Plus/PutBackGO")->IsActiveSelf());

    // From the row, while the list shows another quality.
    Tap("FilterButton");
    Tap("OnlyEpic");
    RunFrames(2);
    Tap("Ingredient");
    RunFrames(2);
    EXPECT_EQ(Bench->Ingredients().Count(), taken - 1);
    EXPECT_EQ(TextOf("CommonSlot/AmountTxt"), std::to_string(taken - 1));
    EXPECT_FALSE(Named("CommonSlot/Plus/PutBackGO")->IsActiveSelf());

    // A pile brings the whole list back, and narrows it again. It takes nothing.
    const int epics = Listed();
    Tap("EpicSlot/Pile");
    RunSeconds(0.5);
    EXPECT_EQ(Listed(), epics + 6);
    Tap("EpicSlot/Pile");
    RunSeconds(0.5);
    EXPECT_EQ(Listed(), epics);
    EXPECT_EQ(Bench->Ingredients().Count(), taken - 1);

    // The slot takes it again, and when it has all that helps, it puts them back.
    Tap("CommonSlot/Plus");
    RunSeconds(0.5);
    EXPECT_EQ(Bench->Ingredients().Count(), taken);
    Tap("CommonSlot/Plus");
    RunSeconds(0.5);
    EXPECT_TRUE(Bench->Ingredients().IsEmpty());
    EXPECT_EQ(TextOf("CommonSlot/AmountTxt"), "0");
}

// At the level of the car's tier, each of them adds a third of what is missing.
TEST_F(WorkshopTest, ASlotTakesNoMorePartsThanTheFusionNeeds) {
    DataManagerStatic::PlayerData()->WorkShop->Level = 2;
    Open(DataManagerStatic::PlayerData()->AccessoryDatas.First());
    Tap("CommonSlot/Plus");
    RunSeconds(0.5);
    EXPECT_EQ(Bench->Ingredients().Count(), 3);
}

TEST_F(WorkshopTest, WhatIsLockedOrOnACarIsNeverAnIngredient) {
    for (const auto& accessory : DataManagerStatic::PlayerData()->AccessoryDatas) accessory->isLocked = true;
    const auto worn = Own("worn", 20251);
    worn->carDataEquipId = "car";
    Open(worn);
    Tap("CommonSlot/Plus");
    RunSeconds(0.5);
    EXPECT_EQ(Bench->Main(), worn);
    EXPECT_TRUE(Bench->Ingredients().IsEmpty());
}

TEST_F(WorkshopTest, RecipesCanBeNarrowedToAQuality) {
    ShowScene("gallery/recipes");
    RunFrames(2);
    const auto recipes = Named<SchematicScrollData>("Recipes");
    const auto list = Named<RecyclingList>("Recipes");
    const int all = list->Count();
    EXPECT_GT(all, 0);
    recipes->OnFilterRecipe(FuseFilterType::CommonOnly);
    EXPECT_EQ(list->Count(), 0);
    recipes->OnFilterRecipe(FuseFilterType::EpicOny);
    EXPECT_EQ(list->Count(), all);

    // The preview is seen only while it is dragged.
    const auto preview = Named<CanvasGroup>("Preview");
    Input::PostPointerDown({200, 300});
    RunFrames();
    Named<SchematicRecipeItemOverSelect>("Preview")->BeginDrag();
    RunFrames();
    EXPECT_EQ(preview->Alpha(), 1);
    Input::PostPointerUp({200, 300});
    RunFrames(2);
    EXPECT_EQ(preview->Alpha(), 0);
}

TEST_F(WorkshopTest, AFusionShowsWhatItAddsToAnEffect) {
    ShowScene("gallery/recipes");
    const auto effects = Named<WSAccessoryPassive>("Effects");
    const auto part = Own("part", 20251);
    part->advantageEffectForItem = {New<ItemPassiveEffectData>({.id = 3, .value = 0.5f})};
    effects->SetupData(part);
    EXPECT_THAT(TextOf("AdvantageEffectGO"), testing::EndsWith("hits 3% weaker<color=#60FF00> + 3% weaker</color>"));
    EXPECT_FALSE(Named("DisAdvantageEffectGO")->IsActiveSelf());

    part->itemId = 20254;
    effects->SetupData(part);
    EXPECT_THAT(TextOf("AdvantageEffectGO"), testing::EndsWith("hits <color=#60FF00>12</color>% weaker"));
}

TEST_F(WorkshopTest, ASuccessCanBeSeenAheadAndChangesNothing) {
    Open(DataManagerStatic::PlayerData()->AccessoryDatas.First());
    Named<WorkShopLayer>("WorkShopLayer")->ShowPopupFuseSuccess();
    RunSeconds(8);
    Tap("Continue");
    RunSeconds(1);
    EXPECT_EQ(Bench->MainDesign()->Quality, Quality::Common);
}

}  // namespace
}  // namespace menu
