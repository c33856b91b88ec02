#include "menu/shared/tutorial_targets/target_ui_tutorial.h"
#include "tests/support/content/gui_test.h"

namespace menu {
namespace {

using TutorialTargets = test::GuiTest;

TEST_F(TutorialTargets, AreLiftedAboveTheDimAndLoweredAgain) {
    ShowScreen(R"(
      - {name: Play, anchor: center, size: 200, box: $orange, button: true, TargetUiTutorialTap: {tapHand: Hand, rectsLiesOn: Badge}, children: [{name: Hand, size: 64}]}
      - {name: Badge, anchor: center, size: 64, box: $red}
      - {name: Panel, anchor: top, size: 200, canvas: true, TargetUiTutorial: {}, children: {name: Inner, button: true}})");
    ShowScreen("{name: Dim, canvas: 20500, TouchArea: {}}");
    const auto canPress = [](std::string_view name) { return !!ScreenReader::PressPoint(ScreenReader::Find(name)); };
    const auto play = Named<TargetUiTutorialTap>("Play");
    EXPECT_FALSE(Named("Hand")->IsActiveSelf());

    for (int round = 0; round < 2; ++round) {
        EXPECT_FALSE(canPress("Play"));
        play->HightLight(true);
        Named<TargetUiTutorial>("Panel")->HightLight(true);
        RunFrames();
        EXPECT_TRUE(canPress("Play") && canPress("Badge") && canPress("Inner"));
        EXPECT_TRUE(Named("Hand")->IsActiveSelf());
        play->HightLight(false);
        Named<TargetUiTutorial>("Panel")->DehightLight();
        RunFrames();
        EXPECT_FALSE(canPress("Badge") || canPress("Inner"));
    }
}

}  // namespace
}  // namespace menu
