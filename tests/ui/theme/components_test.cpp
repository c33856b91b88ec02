/*
 * Plays the effects, motions and fitters of the menu on a gallery scene and checks them at chosen
 * moments. Most tests start something by a tap, an event or a direct call, let simulated time run,
 * and then read sizes, positions, sprites or drawn pixels. The waits are part of the checks: a
 * reading taken early shows that a motion has not finished, and a later one that it has. The tests
 * at the end build small screens of their own in place of the shared scene.
 */
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/scroll_view.h"
#include "engine/platform/screen.h"
#include "spare/ui/effects/item_effectors.h"
#include "spare/ui/effects/shine_image_effect.h"
#include "spare/ui/motion/anim_collection.h"
#include "spare/ui/motion/anim_steps.h"
#include "spare/ui/motion/marquee.h"
#include "tests/support/content/gui_test.h"
#include "ui/basics/shared_values.h"
#include "ui/effects/destination_item_fly.h"
#include "ui/effects/ui_mesh.h"
#include "ui/fitters/size_followers.h"
#include "ui/motion/animation_queue.h"
#include "ui/pressing/click_helpers.h"
#include "ui/toggles/tab_groups.h"

namespace ui {
namespace {

class MenuComponentTest : public test::GuiTest {
protected:
    MenuComponentTest() { ShowScene("gallery/widgets_effects"); }

    // Reads only the x scale, so it says nothing of a widget that is stretched unevenly.
    static float ScaleOf(std::string_view name) { return Named<Transform>(name)->LocalScale().x; }
};

TEST_F(MenuComponentTest, PressesRecolourAndBounce) {
    Press(PointOf("Colored"));
    RunSeconds(0.2);
    EXPECT_EQ(Named<Image>("Colored")->GetColor(), Color::FromBytes(0x2F, 0xD4, 0xFF));
    Release(PointOf("Colored"));

    Tap("Bounce");
    // The button refuses input while it bounces and takes it again within 0.4 seconds.
    EXPECT_FALSE(Named<Button>("Bounce")->IsInteractable());
    EXPECT_TRUE(CacheInputSystem::CheckLastSelectObject(Named("Bounce")));
    RunSeconds(0.4);
    EXPECT_TRUE(Named<Button>("Bounce")->IsInteractable());

    Tap("Latch");
    EXPECT_EQ(Named<Image>("Latch")->GetColor(), Color::FromBytes(0x4C, 0xD9, 0x7B));
    // The tap on Latch changes a second widget too: Lamp gets another sprite.
    EXPECT_EQ(Named<Image>("Lamp")->GetSprite()->Name(), "unlock");
}

TEST_F(MenuComponentTest, ATappedTabGrowsAndLocksWhileTheDefaultComesBackSilently) {
    int changes = 0;
    Named<ToggleEffector>("car")->OnValueChange += [&](bool) { ++changes; };
    Tap("car");
    // Right after the tap the chosen tab is still the narrower one; the growth to double width
    // takes time.
    EXPECT_LT(AreaOf("car").Size().x, AreaOf("home").Size().x);
    RunSeconds(0.3);
    EXPECT_NEAR(AreaOf("car").Size().x, 2 * AreaOf("home").Size().x, 1);
    // The chosen tab is locked against another tap, and must be freed when a different one takes
    // over.
    EXPECT_FALSE(Named<Toggle>("car")->IsInteractable());
    EXPECT_TRUE(Named<Toggle>("home")->IsInteractable());

    Named<ToggleEffectorGroup>("Bar")->TurnOnDefault();
    EXPECT_TRUE(Named("home/Title")->IsActiveSelf());
    EXPECT_TRUE(Named<Toggle>("car")->IsInteractable());

    // Leaving out the notification must not leave out the looks: the titles still swap and the
    // former tab is freed.
    Named<Toggle>("shop")->SetIsOnWithoutNotify(true);
    EXPECT_TRUE(Named("shop/Title")->IsActiveSelf());
    EXPECT_FALSE(Named("home/Title")->IsActiveSelf());
    EXPECT_TRUE(Named<Toggle>("home")->IsInteractable());
    // The car tab went on by the tap and off by the return to the default, and only the tap was
    // reported.
    EXPECT_EQ(changes, 1);
}

TEST_F(MenuComponentTest, IndexedAnimationsReachTheirEntriesAndAReplayDoesNotHurry) {
    const auto stepper = Named<RectTransform>("Stepper");
    for (const auto& step : stepper->FindAll<Anim_SetBase>()) step->PlayAnim(1);
    // The size step is already running from the loop above. Starting it again must leave the width
    // at half a second where a single run would have it.
    stepper->Find<Anim_SetSize>()->PlayAnim(1);
    stepper->Find<Anim_SetAllInOne>()->PlayAnim(5);
    RunSeconds(0.5);
    EXPECT_NEAR(stepper->Width(), 130, 2);
    RunSeconds(0.6);
    EXPECT_EQ(stepper->AnchoredPosition(), Vector2(0, 20));
    EXPECT_EQ(stepper->Find<Image>()->GetSprite()->Name(), "gold");
    EXPECT_NEAR(stepper->LocalEulerAngles().z, 90, 0.1f);
    EXPECT_EQ(ScaleOf("Stepper"), 2);
}

TEST_F(MenuComponentTest, QueuedItemsHopInTurnAndAgainAfterARest) {
    Named<AnimationQueueController>("Queue")->InitTween();
    for (const auto& item : Named("Queue")->FindAllInChildren<AnimaionQueueItem>()) item->TriggerAnimaion(true);
    // The leading space lets back() be called before the first hop is recorded.
    std::string order = " ";
    for (int frame = 0; frame < 135; ++frame) {
        RunFrames();
        for (const char hop : {'1', '2', '3'}) {
            // An item counts while it is more than 10 up, and only if it was not the last one
            // noted, so a hop that spans many frames adds one digit. Two items in the air together
            // would add digits in turn and spoil the order.
            if (Named<RectTransform>(std::string("Hop") + hop)->AnchoredPosition().y > 10 && order.back() != hop)
                order += hop;
        }
    }
    // The second round begins with 1 again, and the frames end before item 3 has hopped twice.
    EXPECT_EQ(order, " 12312");
}

TEST_F(MenuComponentTest, ASheetOpensHoldsItsListUntilTouchedAndClosesFromBehind) {
    Tap("OpenSheet");
    RunSeconds(0.1);
    // The content is still at zero scale after 0.1 seconds, so it opens with a delay.
    EXPECT_EQ(ScaleOf("ScaleRect"), 0);
    RunSeconds(0.8);
    EXPECT_EQ(ScaleOf("ScaleRect"), 1);
    EXPECT_FALSE(Named<ScrollView>("ScaleRect")->Scrolls(AxisY));
    // The list does not scroll before this drag. The same drag of 300 must both wake it and move
    // its content by more than 200.
    Drag({540, 800}, {540, 1100});
    EXPECT_GT(Named<ScrollView>("ScaleRect")->Content()->AnchoredPosition().y, 200);
    // This point is in the corner of the screen, outside the sheet.
    Tap(Vector2(20, 20));
    EXPECT_FALSE(Named("Sheet")->IsActiveSelf());
}

TEST_F(MenuComponentTest, PanelsUnrollAndHideAtATouch) {
    Tap("OpenTip");
    RunSeconds(0.6);
    EXPECT_EQ(ScaleOf("Tip"), 1);
    // One tap does two things: it unrolls the drawer to 210 and sends the open tip and the hint
    // away.
    Tap("ExtendToggle");
    RunSeconds(1.1);
    EXPECT_FALSE(Named("Tip")->IsActiveSelf());
    EXPECT_FALSE(Named("Hint")->IsActiveSelf());
    EXPECT_EQ(AreaOf("Drawer").Size().y, 210);
}

TEST_F(MenuComponentTest, OnlyTheLatestPulseCallsBackAndTheTargetIsLoweredAfterIt) {
    std::string calls;
    // The second pulse comes before the first has ended, and takes its place together with its
    // callback.
    EventManager::OnTriggerGoldEffector.Raise([&] { calls += "first"; });
    EventManager::OnTriggerGoldEffector.Raise([&] { calls += "second"; });
    Named<DestinationItemFly>("Wallet")->SetHightLight();
    // Taking the highlight off does not lower the canvas at once: it is still raised at 0.9
    // seconds and down by 1.3.
    Named<DestinationItemFly>("Wallet")->DeHightLight();
    RunSeconds(0.9);
    EXPECT_EQ(calls, "second");
    EXPECT_TRUE(Named<Canvas>("Wallet")->OverridesSorting());
    RunSeconds(0.4);
    EXPECT_FALSE(Named<Canvas>("Wallet")->OverridesSorting());
}

TEST_F(MenuComponentTest, EffectsFollowTheOrderOfTheirLayer) {
    EXPECT_EQ(Named<ParticleSystem>("Spark")->SortingOrder, 3);
    Named<Canvas>("Sparks")->SetSortingOrder(7);
    // The particles take over the new order during a frame, not at the moment of the call.
    RunFrames(1);
    EXPECT_EQ(Named<ParticleSystem>("Spark")->SortingOrder, 7);
}

TEST_F(MenuComponentTest, GlowAndRoadProgressChangeThePicture) {
    const Vector2 lid = AreaOf("Prize").Min() + Vector2(80, 110);
    const Vector2 road = Vector2(Named<Transform>("Road")->Position());
    Draw("widgets_effects");
    // The brightness before the effect is the measure for the later one, so this drawing has to
    // come first.
    const int red = PixelAt(lid).r;
    Named<UIMesh>("Road")->UpdateRoadMapProgress(0.5f);
    Named<ShineImageEffect>("Prize")->PlayLegendaryEffect();
    // The shine moves on with time, so the pixel is read at a moment when it is lit.
    RunSeconds(1.4);
    Draw();
    EXPECT_GT(PixelAt(lid).r, red + 100);
    // At half progress the road has the filled colour 40 to the left of its middle and the
    // unfilled one 40 to the right.
    EXPECT_THAT(PixelAt(road - Vector2(40, 0)), test::IsColor(Color::FromBytes(0x2F, 0xD4, 0xFF)));
    EXPECT_THAT(PixelAt(road + Vector2(40, 0)), test::IsColor(Color::FromBytes(0x34, 0x44, 0x6F)));
}

TEST_F(MenuComponentTest, PanelsFitTheirTextsAndLongOnesScroll) {
    Named<UISyncText>("Ticker")->SetSizePanelSyncText({Named<RectTransform>("TextContent")});
    RunSeconds(1);
    EXPECT_NEAR(Named<RectTransform>("ContentParent")->AnchoredPosition().x, -100, 5);
    // The panel is as wide as its text plus 80, and Twin copies the result.
    EXPECT_NEAR(AreaOf("Pill").Size().x, Named<Text>("Pill")->PreferredWidth() + 80, 0.1f);
    EXPECT_NEAR(AreaOf("Twin").Size().x, AreaOf("Pill").Size().x, 0.1f);
    EXPECT_EQ(Named<Text>("PercentValueText")->GetText(), "46%");
}

TEST_F(MenuComponentTest, AVeryNarrowScreenIsScaledByItsWidth) {
    Screen::Resize(1000, 2400);
    RunFrames();
    // The canvas is 886 units wide on 1000 pixels, so a unit is about 1.13 pixels.
    EXPECT_NEAR(Named<RectTransform>("Canvas")->Width(), 886, 0.1f);
}

using NotchTest = test::GuiTest;

TEST_F(NotchTest, PanelsKeepClearOfTheCutout) {
    Screen::SetSafeInsets(0, 0, 0, 96);
    ShowScreen(R"([{name: Page, SafeAreaUIAdjuster: {rectPanelSafes: .}}, {name: Cover, UnsafeAreaUIAdjuster: {}},
                   {name: Laps, anchor: top, height: 50, SafeAreaUIAdjusterInGame: {rectPanelSafes: .}}])");
    // The cutout takes 96 from the top of 1920, which leaves 1824. Cover does the opposite and
    // fills just the strip of 96.
    EXPECT_NEAR(AreaOf("Page").Max().y, 1824, 0.1f);
    EXPECT_NEAR(AreaOf("Laps").Max().y, 1824, 0.1f);
    EXPECT_NEAR(AreaOf("Cover").Size().y, 96, 0.1f);
}

using SmallWidgetTest = test::GuiTest;

TEST_F(SmallWidgetTest, ALabelGoesToAndFroAndRestsAtEachEnd) {
    ShowScreen(R"([{name: Ticker, size: [400, 56], ScrollTextLooting: {IsScrollType2: true},
                    UISyncText: {scrollTextLooting: Ticker, rectTransform: Ticker, rectTransform2: ContentParent,
                                 contentSizeFitter: ContentParent, PanelRect: ., PanelRect2: Ticker,
                                 ChangeSize2: [[400, 56], [400, 56]]},
                    children: {name: ContentParent, anchor: top-left, row: 20,
                               children: {name: TextContent, text: Sunset Boulevard}}}])");
    Named<UISyncText>("Ticker")->SetSizePanelSyncText({Named<RectTransform>("TextContent")});
    // The waits add up, so the readings are at 1, 2.5, 4 and 5.5 seconds. The label first goes
    // right to 40, then left by 60 in each of the last two steps.
    for (const auto& [seconds, x] : {std::pair{1.0, 20}, {1.5, 40}, {1.5, -20}, {1.5, -80}}) {
        RunSeconds(seconds);
        EXPECT_NEAR(Named<RectTransform>("ContentParent")->AnchoredPosition().x, x, 5);
    }
}

TEST_F(SmallWidgetTest, APresetPutsAnotherRectangleInTheSamePlace) {
    ShowScreen("[{name: Stick, anchor: bottom-left, margin: 40, size: 200, scale: 2}, {name: Other, fill: 10}]");
    RectTransformPreset(Named<RectTransform>("Stick")).ApplyTo(Named<RectTransform>("Other"));
    EXPECT_EQ(AreaOf("Other").Min(), AreaOf("Stick").Min());
    // The size of 200 at scale 2 covers 400 on the screen, and the other rectangle must cover the
    // same in spite of its own earlier layout.
    EXPECT_EQ(AreaOf("Other").Size(), Vector2(400, 400));
}

TEST_F(SmallWidgetTest, SharedSpritesFillUpFromTheirFirstHalf) {
    const auto icon = [](std::string name) { return Content::Load<Sprite>("icons[" + name + "]"); };
    const auto shared = Asset::Create<SharedSprites>();
    shared->Sprites = {icon("gold"), icon("cash"), icon("star")};
    shared->CopySpritesToSelf(6);
    // Half of three sprites counts as two, so gold and cash repeat and star is not copied. The
    // slice reaches past the sixth entry, so a surplus one would show up.
    EXPECT_THAT(shared->Sprites.Slice(3, 9).Items(), testing::ElementsAre(icon("gold"), icon("cash"), icon("gold")));
}

}  // namespace
}  // namespace ui
