/*
 * Runs the scenery beside the road in a rendered scene and checks its state, its timing and, for
 * the LED board, the drawn pixels. The fixture supplies the updaters and the main camera before a
 * test loads its own object. The tests then move the camera or let time pass, and compare the
 * object with its state at rest or with fixed values.
 */
#include "engine/effects/particle_system.h"
#include "engine/gui/canvas.h"
#include "engine/gui/rect_transform.h"
#include "engine/gui/text/world_text.h"
#include "engine/render/camera.h"
#include "engine/render/sprite_renderer.h"
#include "race/track/trackside/arrows_animation.h"
#include "race/track/trackside/bubble_translation.h"
#include "race/track/trackside/direction_arrow.h"
#include "race/track/trackside/led_tv.h"
#include "spare/race/track/trackside/ice_piece.h"
#include "tests/support/content/render_test.h"

namespace race {
namespace {

class TracksideTest : public test::RenderTest {
protected:
    TracksideTest() { LoadObjects("[{GameLoopUpdater: {}, DiscreteUpdater: {}}, {tag: MainCamera, Camera: {}}]"); }

    // Runs a few frames after the move, so that objects which watch the camera have reacted before
    // the caller looks at them.
    void MoveCameraTo(Vector3 position) {
        Camera::Main()->GetTransform()->SetPosition(position);
        RunFrames(3);
    }
};

TEST_F(TracksideTest, AnArrowLightsCountsDownFadesAndGoesOutAsTheCameraComes) {
    LoadObjects(R"(
        GivingDirectionArrows: {ArrowDatas: ./*}
        children: {use: track/BendArrow, bend: NarrowAngle, points: 1, board: NarrowRight})");
    const auto arrow = Named<Renderer>("ArrowRenderer");
    const auto color = [&] { return arrow->Overrides().GetColor("_BaseColor"); };
    EXPECT_EQ(Named<SpriteRenderer>("BoardImage")->GetSprite(), Content::Load<Sprite>("tracks/boards[narrow_right]"));

    // The order matters, because the arrow remembers that it was lit. At z = 100 the camera is
    // already past the arrow: this does not light a dark arrow, but it also does not put out one
    // that was lit at -349.
    for (const auto [z, isLit] : {std::pair(-350.0f, false), {100, false}, {-349, true}, {100, true}, {-45.7f, true}}) {
        MoveCameraTo({0, 0, z});
        EXPECT_EQ(arrow->IsEnabled(), isLit) << z;
    }
    EXPECT_EQ(color().ToHexRgb(), "FF4D5E");
    // The label does not show the plain distance: the camera is 45.7 away here.
    EXPECT_EQ(Named<WorldText>("DistanceText")->GetText(), "15m");

    MoveCameraTo({0, 0, -29});
    // Checks the fade frame by frame, as a flicker would not show in the final alpha.
    for (int frame = 0; frame < 20; ++frame) {
        const float before = color().a;
        RunFrames();
        ASSERT_LE(color().a, before) << "the fade flickers";
    }
    EXPECT_EQ(color().a, 0);
    MoveCameraTo({0, 0, -9});
    EXPECT_FALSE(arrow->IsEnabled());
}

TEST_F(TracksideTest, TheLedBoardCountsAndFlashes) {
    const auto board = LoadObjects("{use: track/LedBoard, position: [0, 0, 30]}")->Find<LedTV>();
    // Draws afresh on each call, so the value belongs to the current moment and not to an earlier
    // frame.
    const auto screenBlue = [&] {
        Draw();
        return PixelOver({2.4f, 1.4f, 30}).b;
    };
    const int resting = screenBlue();

    board->TextAnimation("3", Colors::Red, true);
    board->ChangeArrowMove(Colors::Red);
    board->FlashTransition();
    RunSeconds(0.5);
    EXPECT_GT(screenBlue(), resting + 100);
    Draw("track_led_board");
    EXPECT_THAT(PixelOver({-6.9f, 0, 29.9f}), test::IsColor(Colors::Red));
    EXPECT_EQ(Named<WorldText>("Count")->GetText(), "3");
    // By now 1.1 seconds have passed since the flash began, and the screen must be back at exactly
    // its resting colour.
    RunSeconds(0.6);
    EXPECT_EQ(screenBlue(), resting);
}

TEST_F(TracksideTest, TheBoardsArrowsNudgeAndFadeOverAndOver) {
    const auto arrows = LoadObjects("{use: track/LedBoard}")->Find<ArrowsAnimation>();
    const auto left = Named<RectTransform>("LeftArrows");
    // Read before the animation starts, since the movement is checked relative to this place.
    const float rest = left->AnchoredPosition().x;
    arrows->Init();
    const auto& fades = arrows->LeftArrowFade();
    ASSERT_EQ(fades.size(), 3u);

    arrows->StartMoveArrow();
    arrows->StartFadeArrow(fades, 1);
    // The checks fall 1.5 and 4.5 seconds after the start. Equal results in both passes show that
    // the animation repeats and does not drift.
    for (int cycle = 0; cycle < 2; ++cycle) {
        RunSeconds(1.5);
        EXPECT_EQ(fades[2]->Alpha(), 0);
        EXPECT_EQ(fades[0]->Alpha(), 1);
        EXPECT_NEAR(left->AnchoredPosition().x - rest, 0.0375f, 0.005f);
        RunSeconds(1.5);
    }
}

TEST_F(TracksideTest, TheCloudDomeFollowsTheCameraAndItsSight) {
    const auto dome = LoadObjects("{position: [0, 7, 0], scale: 2, Cloud: {scaleYWeight: 0.5}}")->GetTransform();
    RunFrames();
    Camera::Main()->Far = 1242.5f;
    MoveCameraTo({30, 4, 50});
    EXPECT_EQ(dome->Position(), Vector3(30, 7, 50));
    // The width grows from 2 to 4. The weight of 0.5 gives the height only half of that growth, so
    // it becomes 3. The dome's own height of 7 stays, whatever the camera's height.
    EXPECT_LT(Distance(dome->LocalScale(), {4, 3, 4}), 1e-4f);
}

TEST_F(TracksideTest, BobbingRunsAtHalfRateAndEndsAtRest) {
    const auto bobber = LoadObjects("{BubbleTranslation: {amplitude: 2}}")->Find<BubbleTranslation>();
    RunSeconds(2);
    EXPECT_NEAR(bobber->GetTransform()->Position().y, -1, 0.02f);
    bobber->SetEnabled(false);
    // Switching the component off must bring the object back to its rest height, not leave it
    // hanging where it was.
    RunFrames(4);
    EXPECT_NEAR(bobber->GetTransform()->Position().y, 0, 1e-4f);
}

TEST_F(TracksideTest, IceShakesSpraysAndBreaksAfterTwoSeconds) {
    const auto ice = LoadObjects("{use: gallery/breaking_ice, position: [0, -3, 14]}")->Find<VFX_IcePiece>();
    int breaks = 0;
    // Added before any time runs, so that the break that comes by itself is counted.
    ice->OnPlayIceCell.Add([&] { ++breaks; });
    RunSeconds(0.8);
    EXPECT_FALSE(ice->VFX_RoadBreak->IsPlaying());
    RunSeconds(0.3);
    EXPECT_TRUE(ice->VFX_RoadBreak->IsPlaying() && ice->VFX_TuyetToeLen->IsPlaying());
    EXPECT_TRUE(ice->iceDeffault->IsActiveSelf() && !ice->iceCell->IsActiveSelf());
    Draw("track_breaking_ice");
    // This makes 2.1 seconds in all. The whole piece has now been swapped for the broken one.
    RunSeconds(1);
    EXPECT_TRUE(!ice->iceDeffault->IsActiveSelf() && ice->iceCell->IsActiveSelf());
    // The ice is broken already, so this call must not raise the event a second time.
    ice->Break();
    EXPECT_EQ(breaks, 1);
}

TEST_F(TracksideTest, TheGateLabelCountsItsShowings) {
    const auto label = LoadObjects("{use: gallery/gate_label}")->Find<WorldText>();
    EXPECT_EQ(label->GetText(), "Snap 2");
}

}  // namespace
}  // namespace race
