/*
 * Checks the small layout, text, tween, button and task helpers that widgets share. Most tests
 * build a tiny screen from a one-line description, call the helper, and read the result back from
 * the named objects. Where a helper works over time, the test moves the clock on by frames or
 * seconds before it looks.
 */
#include "ui/basics/widget_tools.h"

#include "engine/render/camera.h"
#include "tests/support/content/gui_test.h"
#include "ui/setters/safe_setters.h"

namespace ui {
namespace {

using WidgetToolsTest = test::GuiTest;

TEST_F(WidgetToolsTest, AChildSticksOutOnAnySideOrOnlyUpAndDown) {
    ShowScreen(
        "{name: Frame, anchor: center, size: [400, 400], children: {name: Box, anchor: center, size: [100, 100]}}");
    const auto frame = Named<RectTransform>("Frame");
    const auto box = Named<RectTransform>("Box");
    // Both boxes are centred, so the limit is (400 - 100) / 2 = 150: at 150 the edges touch and
    // the child still counts as inside, at 151 it is out. A move along x leaves the vertical check
    // false.
    const std::tuple<Vector2, bool, bool> cases[] = {
        {{150, -150}, false, false}, {{151, 0}, true, false}, {{-151, 0}, true, false},
        {{0, 151}, true, true},      {{0, -151}, true, true},
    };
    for (const auto& [position, isOut, isOutOnY] : cases) {
        box->SetAnchoredPosition(position);
        EXPECT_EQ(TUtilitis::IsChildOutOfParent(box, frame), isOut) << position.x << " " << position.y;
        EXPECT_EQ(TUtilitis::IsChildOutOfParentY(box, frame), isOutOnY) << position.x << " " << position.y;
    }
}

TEST_F(WidgetToolsTest, ChildrenRotateAndAreLaidOutAtOnce) {
    ShowScreen(
        "{name: Line, anchor: center, row: 0, children: [{name: A, size: [100, 100]}, {name: B, size: [100, 100]}, "
        "{name: C, size: [100, 100]}]}");
    const auto line = Named<RectTransform>("Line");
    const float left = AreaOf("A").Min().x;
    TUtilitis::MoveLastChildToFirst(line);
    // The layout is rebuilt here without running a frame, so the positions below are already the
    // new ones. The order is now C, A, B, which puts A one width of 100 after C.
    TUtilitis::ForceUpdateCanvas(line);
    EXPECT_EQ(AreaOf("C").Min().x, left);
    EXPECT_EQ(AreaOf("A").Min().x, left + 100);

    TUtilitis::MoveFirstChildToLast(line);
    TUtilitis::ForceUpdateCanvas(line);
    EXPECT_EQ(AreaOf("C").Min().x, left + 200);
}

TEST_F(WidgetToolsTest, AWorldPointIsMeasuredFromTheMiddleOfTheScreen) {
    LoadObjects("{name: Eye, Camera: {OrthographicSize: 2}, position: [0, 0, -10]}");
    // An orthographic size of 2 is half the height of the view, so 1 up is half way to the top
    // edge. Both axes use 480 canvas units per world unit, hence -0.5 gives -240.
    const Vector2 point = TUtilitis::WorldPosToCanvasPos(Named<Camera>("Eye"), {-0.5f, 1, 0});
    EXPECT_NEAR(point.x, -240, 0.1f);
    EXPECT_NEAR(point.y, 480, 0.1f);
}

TEST_F(WidgetToolsTest, ALabelGrowsWithItsText) {
    ShowScreen("{name: Label, anchor: center, size: [400, 10], style: heading, text: One}");
    TUtilitis::SetTextAndSize(Named<Text>("Label"), "One");
    const float line = Named<RectTransform>("Label")->Height();
    TUtilitis::SetTextAndSize(Named<Text>("Label"), "One\nTwo\nThree");
    RunFrames();
    // More than the height of 10 that the label was given, so a single line has already resized
    // it.
    EXPECT_GT(line, 10);
    EXPECT_GT(Named<RectTransform>("Label")->Height(), 2 * line);
}

TEST_F(WidgetToolsTest, ACountedNumberEndsOnItsTargetHoweverItStops) {
    ShowScreen("{name: Label, anchor: center, style: heading, text: '10'}");
    const auto label = Named<Text>("Label");
    TUtilitis::TextUpgradeTween(label, 20.5f, 1, true);
    RunSeconds(0.5);
    // Half way from 10 to 20.5 the text is a whole number strictly between the ends, and the label
    // is swollen to 1.2.
    EXPECT_THAT(label->GetText(), testing::MatchesRegex("1[1-9]"));
    EXPECT_NEAR(label->GetTransform()->LocalScale().x, 1.2f, 0.03f);
    RunSeconds(1);
    EXPECT_EQ(label->GetText(), "20");

    auto tween = TUtilitis::TextUpgradeTween(label, 31.256f, 1, false);
    RunSeconds(0.3);
    // Killing the tween early must still write the target, here with two decimals, and put the
    // scale back to 1.
    tween.Kill();
    EXPECT_EQ(label->GetText(), "31.26");
    EXPECT_EQ(label->GetTransform()->LocalScale().x, 1);
}

TEST_F(WidgetToolsTest, AGuardedButtonTakesOneTapASecond) {
    const auto button = ShowScreen("{name: Buy, button: true}")->FindInChildren<Button>();
    int taps = 0;
    button->OnClick += [&] {
        ++taps;
        QuorUtils::PreventDoubleClick(button, button);
    };
    Tap("Buy");
    Tap(AreaOf("Buy").Center());
    EXPECT_EQ(taps, 1);
    RunSeconds(1.1);
    Tap("Buy");
    EXPECT_EQ(taps, 2);
}

TEST_F(WidgetToolsTest, BatchesEndWithTheirLastTaskOrFirstError) {
    int finished = 0;
    // A negative count waits that many frames and then fails. The counter comes in as a parameter
    // because a coroutine copies its parameters into its own frame, while captures stay in the
    // lambda object.
    const auto work = [](int frames, int* count) -> Task<> {
        co_await WaitFrames(std::abs(frames));
        if (frames < 0) throw ArgumentError("broken");
        ++*count;
    };
    Await(TUtilitis::ProcessInBatches({work(1, &finished), work(3, &finished), work(9, &finished)}, 2));
    EXPECT_EQ(finished, 3);
    EXPECT_THROW(Await(TUtilitis::ProcessInBatches({work(1, &finished), work(-2, &finished)}, 1)), ArgumentError);
}

}  // namespace
}  // namespace ui
