#include "menu/tutorial/mask/ui_tutorial_controller.h"
#include "tests/ui/layers/menu_test.h"

namespace menu {
namespace {

using UiName = UiTutorialController::UiName;

class MenuDim : public ui::MenuTest {
protected:
    void SetUp() override {
        MenuTest::SetUp();
        ShowScreen("[{name: Play, canvas: 5000, anchor: center, size: 200, box: $orange, button: true}]");
        LoadObjects("{use: tutorial/Menu, remove: MainMenuTutorialManager}");
        Dim = Named<UiTutorialController>("MenuTutorials");
    }

    Weak<UiTutorialController> Dim;
};

TEST_F(MenuDim, KeepsTouchesOffAllButWhatItAllowsAndRemembersThat) {
    Dim->ActiveDim(true, false);
    RunFrames();
    EXPECT_FALSE(CanPress("Play"));
    Dim->AddRectAllowDim(RectTransform::Of(Named("Play")));
    EXPECT_TRUE(CanPress("Play"));
    Dim->ActiveDim(false, false);
    Dim->ActiveDim(true, true);
    RunFrames();
    EXPECT_TRUE(CanPress("Play"));
    Dim->RemoveAllRectAllowDim();
    EXPECT_FALSE(CanPress("Play"));
    Dim->SetBlock(false);
    EXPECT_TRUE(CanPress("Play"));
}

TEST_F(MenuDim, AsksBeforeASkipAndThenLetsNothingThrough) {
    int skips = 0;
    const Action<> skip = [&] { ++skips; };
    Dim->ActiveDim(true, false);
    Dim->AddRectAllowDim(RectTransform::Of(Named("Play")));
    RunFrames();
    EXPECT_FALSE(CanPress("Skip"));
    Dim->AddSkipEvent(skip);
    for (const auto* const answer : {"StayInTutorial", "SkipTutorial"}) {
        EXPECT_TRUE(CanPress("Play"));
        Tap("Skip");
        Settle();
        EXPECT_FALSE(CanPress("Play"));
        Tap(answer);
        Settle();
    }
    EXPECT_EQ(skips, 1);
    Dim->RemoveSkipEvent(skip);
    EXPECT_FALSE(CanPress("Skip"));
}

TEST_F(MenuDim, MakesAHintAnewAfterItHasBeenClosed) {
    Dim->OpenUi(UiName::IntroduceQuest, true);
    const auto first = ScreenReader::Find("IntroduceQuest");
    Dim->OpenUi(UiName::IntroduceQuest, true);
    EXPECT_EQ(ScreenReader::Find("IntroduceQuest"), first);
    Dim->OpenUi(UiName::IntroduceQuest, false);
    EXPECT_FALSE(first);
    Dim->OpenUi(UiName::IntroduceQuest, true);
    EXPECT_TRUE(ScreenReader::Find("IntroduceQuest"));
    EXPECT_THROW(Dim->OpenUi(UiName::GotoPvP, true), Error);
}

}  // namespace
}  // namespace menu
