/*
 * Moves the same panel and bar once by tweens and once by a clip, and expects both to end at the
 * same values. The fixture sets up the start, each test starts its animations, and ExpectTheEnd
 * runs the frames and compares.
 */
#include "engine/animation/clip_player.h"
#include "engine/animation/gui_tweens.h"
#include "tests/support/content/content_test.h"

namespace engine {
namespace {

class GuiAnimationTest : public test::ContentTest {
protected:
    GuiAnimationTest() {
        FrameSeconds = 0.5;
        const auto panel = SceneObject::Create("Panel");
        panel->Add<RectTransform>();
        Group = panel->Add<CanvasGroup>();
        Rect = Spawn<RectTransform>("Bar", panel);
        Rect->SetAnchoredPosition({0, 7});
        Rect->SetSizeDelta({0, 10});
        Bar = Rect->GetObject()->Add<Image>();
        Bar->SetColor(Colors::White);
    }

    void ExpectTheEnd() {
        // Two seconds, twice as long as the animations take, so the values also have to stay once
        // reached. They are compared exactly: the last step must land on the goal. The 7 shows
        // that a slide along x leaves y alone.
        RunFrames(4);
        EXPECT_EQ(Group->Alpha(), 0.25f);
        EXPECT_EQ(Rect->AnchoredPosition(), Vector2(40, 7));
        EXPECT_EQ(Rect->SizeDelta(), Vector2(200, 20));
        EXPECT_EQ(Bar->GetColor(), Colors::Red.WithAlpha(0.5f));
        EXPECT_EQ(Bar->FillAmount(), 0.75f);
    }

    Weak<CanvasGroup> Group;
    Weak<RectTransform> Rect;
    Weak<Image> Bar;
};

TEST_F(GuiAnimationTest, TweensMoveGuiValues) {
    Tweens::Fade(Group, 0.25f, 1);
    Tweens::Slide(Rect, Along::X, 40, 1);
    Tweens::Resize(Rect, {200, 20}, 1);
    Tweens::Fill(Bar, 0.75f, 1);
    // One after the other, as both change the bar's color: red by 0.5 seconds, half transparent by
    // 1.
    Tweens::Sequence().Append(Tweens::Tint(Bar, Colors::Red, 0.5f)).Append(Tweens::Fade(Bar, 0.5f, 0.5f));
    ExpectTheEnd();
}

TEST_F(GuiAnimationTest, ClipsMoveGuiValues) {
    AddAssets(R"(
test_open:
  AnimationClip:
    tracks:
      alpha: {0: 1, 1: 0.25}
      Bar/anchoredPosition.x: {0: 0, 1: {to: 40, ease: OutBack}}
      Bar/size: {0: 0, 1: [200, 20]}
      Bar/color: {0: white, 1: [1, 0, 0, 0.5]}
      Bar/fill: 0.75
)");
    // The player sits on the panel, so "alpha" without a path means the panel's group, and "Bar/"
    // leads to the child.
    Group->GetObject()->Add<ClipPlayer>()->PlayClip(Content::Load<AnimationClip>("test_open"));
    ExpectTheEnd();
}

}  // namespace
}  // namespace engine
