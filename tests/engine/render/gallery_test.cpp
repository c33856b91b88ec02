/*
 * Draws the gallery scenes as a player would see them and checks chosen pixels, draw calls and
 * allocations. Most tests load a scene, draw it under a name and look at points where one feature
 * shows. Colours that pass through filtering or effects are compared with a tolerance. The shader
 * tests load no scene: they warm shaders up and look for errors or traces.
 */
#include <algorithm>

#include "engine/render/camera.h"
#include "engine/render/frame_painter.h"
#include "engine/render/post_processing.h"
#include "engine/render/shader.h"
#include "tests/support/allocation_counter.h"
#include "tests/support/content/render_test.h"

namespace engine {
namespace {

using test::IsColor;

using DrawingGallery = test::RenderTest;

TEST_F(DrawingGallery, EveryShaderCompilesAtEveryQuality) {
    ASSERT_TRUE(Graphics::CanDraw());
    const auto keys = Content::KeysOfKind(EntryKind::Shader);
    // Guards the loops below, which would pass without doing anything if no keys were found.
    ASSERT_THAT(keys, testing::Contains("lit"));
    for (const int quality : {0, 1, 2}) {
        Graphics::SetQualityLevel(quality);
        for (const auto& key : keys) {
            for (const auto use : {ShaderUse::Plain, ShaderUse::Pictures}) Shader::Find(key)->WarmUp(use);
        }
    }
}

/// Those that draw meshes, the interface, and all of the screen wherever they are placed.
TEST_F(DrawingGallery, WarmingUpAShaderLeavesNoTrace) {
    ASSERT_TRUE(Graphics::CanDraw());
    // Without this there would be no picture to read, since no window is open.
    Graphics::SetDrawsWithoutWindow(true);
    for (const char* const key : {"paint", "gui", "sky"}) {
        for (const auto use : {ShaderUse::Plain, ShaderUse::Pictures, ShaderUse::Copies}) {
            for (const bool forTextures : {false, true}) Shader::Find(key)->WarmUp(use, forTextures);
        }
    }
    // Twenty frames are watched, so work that is put off to a later frame is caught as well.
    for (int frame = 0; frame < 20; ++frame) {
        RunFrames(1);
        EXPECT_EQ(Graphics::Statistics().DrawCalls, 0);
        const Picture picture = FramePainter::Start()->OffscreenTarget().Read();
        const auto bytes = picture.Data();
        // Three of the four bytes of a pixel are zero. The signed size matches the signed count.
        EXPECT_EQ(std::ranges::count(bytes, 0), std::ssize(bytes) * 3 / 4) << "all is black, and its alpha 255";
    }
}

TEST_F(DrawingGallery, Materials) {
    Scenes::Load("MaterialGallery");
    Draw("materials");
    EXPECT_THAT(PixelOver({0, 0.5f, -3.6f}), IsColor(Color::FromRgb(0xFF3040)));
    EXPECT_THAT(PixelOver({-0.25f, 3.25f, 8}), IsColor(Colors::Red, 8)) << "the sprite's top left";
    EXPECT_LT(PixelOver({-2, 0, -1.5f}).r, PixelOver({0, 0, -5}).r) << "the ground under a ball is shaded";
}

TEST_F(DrawingGallery, TheRoadMeltsIntoTheSkyInFewDrawCalls) {
    Scenes::Load("RoadGallery");
    Draw("road");
    const Color horizon(0.76f, 0.87f, 0.96f);
    // The road far away and farther still has the very colour of the horizon, so no edge can show
    // where it ends.
    EXPECT_THAT(PixelOver({0, 0, 305}), IsColor(horizon));
    EXPECT_THAT(PixelOver({0, 0, 5000}), IsColor(horizon));
    EXPECT_LT(PixelAt({5, 955}).r, 110) << "the sky is deeper overhead";
    // Far fewer calls than renderers is possible only if many are drawn together.
    EXPECT_LT(Graphics::Statistics().DrawCalls, 110) << "the scenery alone has 304 renderers";
}

TEST_F(DrawingGallery, ASteadyFrameAllocatesNothing) {
    Scenes::Load("RoadGallery");
    Graphics::SetDrawsWithoutWindow(true);
    // The first frames may allocate while buffers grow to their size. The counter starts after
    // them.
    RunFrames(3);
    const test::AllocationCounter counter;
    RunFrames(3);
    EXPECT_EQ(counter.Allocations(), 0);
    // Shows that all six frames were really drawn; frames that were skipped would allocate nothing
    // either.
    EXPECT_EQ(Graphics::DrawnFrameCount(), 6);
}

TEST_F(DrawingGallery, Cameras) {
    Scenes::Load("CameraGallery");
    Draw("cameras");
    const auto onMonitor = PixelOver({0, 4.5f, 4});
    // The monitor shows another camera's target, so the screen must match that texture's own
    // pixel, within what filtering changes.
    EXPECT_THAT(onMonitor,
                IsColor(Content::Load<RenderTexture>("gallery/monitor")->ReadPixels().At(128, 128).ToColor(), 12));
    // The two points mirror each other on a screen 540 wide, 78 from either edge, so a difference
    // comes from what lies over one of them.
    EXPECT_NE(PixelAt({78, 96}), PixelAt({462, 96})) << "the badge is drawn over the grass";
}

TEST_F(DrawingGallery, AFinishedPictureTakesItsCamerasEffects) {
    Scenes::Load("RoadGallery");
    Draw("without_effects");
    const Color sky = PixelAt({270, 900}).ToColor();
    const Color corner = PixelAt({5, 955}).ToColor();

    const auto effects = Camera::Main()->GetObject()->Add<PostProcessing>();
    effects->Profile = Asset::Create<PostProcessingProfile>();
    // Bloom is off at first, so that a darker corner can be put down to the vignette alone.
    effects->Profile->HasBloom = false;
    Draw("effects_in_software");
    EXPECT_THAT(PixelAt({5, 955}), IsColor(corner, 1)) << "a software rasteriser leaves them out";

    // Lifts the exception for software, so that the effects can be tested without a graphics card.
    effects->EvenInSoftware = true;
    Draw("vignette");
    EXPECT_LT(PixelAt({5, 955}).ToColor().b, corner.b * 0.9f);
    EXPECT_THAT(PixelOver({0, 0, 305}), IsColor(Color(0.76f, 0.87f, 0.96f), 12)) << "the middle stays as it is";

    effects->Profile->HasBloom = true;
    effects->Profile->Saturation = -1;
    Draw("grey_with_bloom");
    const Color grey = PixelAt({270, 900}).ToColor();
    EXPECT_NEAR(grey.r, grey.b, 0.01f);
    // The plain sky had a tint. Without this the check for grey would prove nothing.
    EXPECT_NE(sky.r, sky.b);
}

}  // namespace
}  // namespace engine
