#include "engine/effects/particle_system.h"
#include "engine/gui/canvas.h"
#include "menu/shared/dropdown/torvic_dropdown.h"
#include "menu/shared/events/bar_events.h"
#include "menu/shared/tabs/ui_tabs.h"
#include "spare/menu/shared/decorations/menu_backdrops.h"
#include "tests/support/content/gui_test.h"
#include "tests/support/game/root_test.h"

namespace menu {
namespace {

class MenuWidgets : public test::WithRoot<test::GuiTest> {
protected:
    void SetUp() override {
        WithRoot::SetUp();
        ShowScene("gallery/menu_widgets");
    }
    static float X(std::string_view name) { return RectTransform::Of(Named(name))->AnchoredPosition().x; }
};

TEST_F(MenuWidgets, ADropdownLeavesOutTheChoiceAndTellsTheScreenFirst) {
    const auto dropdown = Named<TorvicDropdown>("TorvicDropdown");
    const auto label = [] { return Named<Text>("TorvicDropdown/LabelTxt")->GetText(); };
    std::string labelWhenTold;
    dropdown->SetListener([&](auto) { labelWhenTold = label(); });
    dropdown->SetupOptions({{1, "Desert"}, {2, "Coast"}, {3, "City"}}, true);
    EXPECT_EQ(dropdown->SelectedItemData()->Index, 1);
    EXPECT_EQ(label(), "Choose");

    Tap("TorvicDropdown");
    EXPECT_FALSE(ScreenReader::FindText("Desert"));
    Tap(RectTransform::Of(ScreenReader::FindText("City"))->ScreenRect().Center());
    RunFrames(2);
    EXPECT_EQ(label(), "City");
    EXPECT_EQ(labelWhenTold, "Choose");
    EXPECT_FALSE(ScreenReader::FindText("Coast")) << "It is closed.";

    dropdown->SelectItem(7);
    EXPECT_EQ(label(), "City");
    dropdown->SelectItem(3);
    EXPECT_EQ(dropdown->SelectedItemData()->Index, 3);
    dropdown->SetupOptions({}, true);
    EXPECT_FALSE(dropdown->SelectedItemData());
}

TEST_F(MenuWidgets, DotsStepOnAndAreBackWhereTheyWere) {
    const float first = X("A");
    const float second = X("B");
    Named<ChangePanelDotAnim>("Dots")->GotoIndex(1);
    RunSeconds(0.2);
    EXPECT_NE(X("A"), first);
    RunSeconds(0.3);
    EXPECT_EQ(X("A"), first);
    Named<ChangePanelDotAnim>("Dots")->GotoIndex(-1);
    Named<ChangePanelDotAnim>("Dots")->GotoIndex(-1);
    RunSeconds(0.5);
    EXPECT_EQ(X("B"), second);
}

TEST_F(MenuWidgets, OneSectionIsOpenAtATime) {
    const auto isOpen = [](std::string_view section) { return Named(std::string(section) + "/Page")->IsActiveSelf(); };
    Named<UITabBase>("First")->SetActive(true);
    EXPECT_TRUE(isOpen("First"));
    Named<UITabBase>("Second")->SetActive(true);
    EXPECT_TRUE(isOpen("Second"));
    EXPECT_FALSE(isOpen("First"));
}

TEST_F(MenuWidgets, BackdropsMove) {
    const auto height = [] { return RectTransform::Of(Named("Sky3"))->AnchoredPosition().y; };
    EXPECT_LT(height(), -1'900);
    RunSeconds(11);
    EXPECT_GT(height(), 1'900) << "It has come in again at the top.";

    Tap("Chapter");
    RunSeconds(1.6);
    EXPECT_NEAR(X("Picture"), 200, 0.1);
    EXPECT_NEAR(Named("Picture")->GetTransform()->LocalScale().x, 1.3f, 0.01f);
}

TEST_F(MenuWidgets, FurtherButtonsPressThoseOfTheTopBar) {
    ShowScene("gallery/menu_bars");
    std::vector<TopBarButtonType> pressed;
    EventManager::InvokeButtonActionByType += [&](TopBarButtonType button) { pressed.push_back(button); };
    for (const char* const button : {"ShowEnergy", "CashShopCash", "GoldShopCash"}) Tap(button);
    EXPECT_THAT(pressed,
                testing::ElementsAre(TopBarButtonType::Energy, TopBarButtonType::Cash, TopBarButtonType::Gold));
    EXPECT_TRUE(ScreenReader::FindText("CARS"));
}

TEST_F(MenuWidgets, HelpersShowAndHide) {
    EXPECT_TRUE(ScreenReader::Find("Hint"));
    Tap("Jumper");
    EXPECT_FALSE(ScreenReader::Find("Hint"));
    RunSeconds(0.1);
    EXPECT_LT(Named<CanvasGroup>("Jumper")->Alpha(), 1);
    RunSeconds(0.3);
    EXPECT_EQ(Named<CanvasGroup>("Jumper")->Alpha(), 1);
    Tap("Sparks");
    EXPECT_TRUE(Named<ParticleSystem>("Spark")->IsEmitting());
}

}  // namespace
}  // namespace menu
