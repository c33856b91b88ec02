/*
 * Checks where cameras place things, what they see and in which order they draw. The scenes are
 * written as short object lists, and the expected points follow from simple geometry. Conversions
 * and visibility are pure arithmetic and need no drawing. The other tests draw and then read
 * pixels, from the screen or from a camera's own target.
 */
#include "engine/render/camera.h"

#include "engine/math/rotation.h"
#include "engine/platform/screen.h"
#include "engine/render/gl/gl_device.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/hidden.h"
#include "tests/support/content/render_test.h"

namespace engine {
namespace {

using test::IsColor;
using Cameras = test::RenderTest;

TEST_F(Cameras, ConvertBetweenWorldAndScreen) {
    Screen::Resize(400, 800);
    LoadObjects("{tag: MainCamera, Camera: {FieldOfView: 90}, position: [1, 2, 3], rotation: [0, 90, 0]}");
    const auto camera = Camera::Main();

    // It looks along +x, so its right is -z. Ten units away the view is 20 high and 10 wide.
    const Vector3 world(11, 7, 0.5f);
    // From the camera the point lies 10 ahead, 5 up and 2.5 to the right. That is half of the way
    // to the top edge (5 of 10) and to the right edge (2.5 of 5), so 0.75 of 400 and of 800
    // pixels.
    EXPECT_LT(Distance(camera->WorldToScreenPoint(world), Vector3(300, 600, 10)), 0.01f);
    EXPECT_LT(Distance(camera->ScreenToWorldPoint({300, 600, 10}), world), 0.001f);
    EXPECT_LT(Distance(MultiplyPoint(camera->PixelsToWorld(10), {300, 600, 0}), world), 0.001f);
    // The ray must point along the offset from the camera; its length does not matter to an angle.
    EXPECT_LT(Angle(camera->ScreenPointToRay({300, 600}).Direction, Vector3(10, 5, -2.5f)), 0.1f);
    EXPECT_LT(camera->WorldToScreenPoint({-5, 2, 3}).z, 0) << "behind it";

    camera->OrthographicSize = 20;
    // The size is half the height, so the view is 40 high and 20 wide: 0.5 + 2.5 / 20 and 0.5 + 5
    // / 40 are both 0.625.
    EXPECT_LT(Distance(camera->WorldToViewportPoint(world), Vector3(0.625f, 0.625f, 10)), 0.001f);

    camera->LeastAspect = 1;  // So it is 40 wide, and 80 high.
    // Now 2.5 / 40 and 5 / 80 both give 0.0625 beyond the middle.
    EXPECT_LT(Distance(camera->WorldToViewportPoint(world), Vector3(0.5625f, 0.5625f, 10)), 0.001f);
}

TEST_F(Cameras, VisibilityNeedsNoGraphicsDevice) {
    LoadObjects("[{tag: MainCamera, Camera: {Far: 100, CullingMask: [0, 1]}}, {name: Box, mesh: cube, scale: 2}]");
    Camera::Main()->SetLayerCullDistance(1, 30);
    const auto box = Named<MeshRenderer>("Box");

    // The box is 2 wide, so it reaches 1 beyond its position. At 100.5 its near face is at 99.5,
    // inside the far plane of 100, and at 102 it is outside. On layer 1 the limit is 30, so 30.5
    // still shows and 32 does not. Layer 3 is not in the camera's mask.
    const struct {
        Vector3 Position;
        int Layer;
        bool Visible;
    } rows[]{{{0, 0, 50}, 0, true},  {{0, 0, -5}, 0, false}, {{0, 0, 100.5f}, 0, true}, {{0, 0, 102}, 0, false},
             {{4, 0, 10}, 0, true},  {{5, 0, 10}, 0, false}, {{0, 8, 10}, 0, false},    {{0, 0, 30.5f}, 1, true},
             {{0, 0, 32}, 1, false}, {{0, 0, 10}, 3, false}};
    for (const auto& row : rows) {
        box->GetTransform()->SetPosition(row.Position);
        box->GetObject()->SetLayer(row.Layer);
        // Visibility is worked out in the frame, so a move shows only after one has run.
        RunFrames();
        EXPECT_EQ(box->IsVisible(), row.Visible) << &row - rows;
    }
    // Nothing above may have started the graphics device, or culling would not work where there is
    // none.
    EXPECT_EQ(GlDevice::Running(), nullptr);
}

TEST_F(Cameras, DrawInOrderAndOnlyWhatTheySee) {
    LoadObjects(R"(
- {name: Top, Camera: {Order: 1, Behind: Earlier, CullingMask: 1}}
- {tag: MainCamera, Camera: {Behind: Color, Background: blue, CullingMask: 0}}
- {mesh: quad, materials: {shader: unlit, _Color: red}, position: [0, 0, 2]}
- {mesh: quad, materials: {shader: unlit, _Color: green}, position: [0, 0, 10], layer: 1}
- {mesh: quad, position: [0, 0, -2]}
)");
    // A mask names layers here, not bits: 0 is the layer of the red quad. The second camera keeps
    // the colours of the first but not its depth, or the nearer red would hide the green.
    Draw();
    EXPECT_THAT(MiddlePixel(), IsColor(*Color::Parse("green"))) << "farther, but drawn by the later camera";
    EXPECT_THAT(PixelOver({0.4f, 0, 2}), IsColor(Colors::Red));
    EXPECT_THAT(PixelAt({5, 5}), IsColor(Colors::Blue));
    // One call and two triangles for each of two quads; the third quad lies behind the cameras and
    // must cost nothing.
    EXPECT_EQ(Graphics::Statistics().DrawCalls, 2);
    EXPECT_EQ(Graphics::Statistics().Triangles, 4);
}

TEST_F(Cameras, ADisabledCameraTakesASmoothPictureOnAClearBackground) {
    LoadObjects(R"(
- {name: Shot, Camera: {enabled: false, Behind: Color, Background: '#00000000', OrthographicSize: 1}}
- {mesh: quad, materials: {shader: unlit, _Color: red}, position: [0, 0.5, 2], scale: [1.03125, 1, 1]}
)");
    const auto camera = Named<Camera>("Shot");
    camera->Target = RenderTexture::Create(32, 32, 4);
    // A disabled camera is left out of the frames, but draws when asked directly.
    camera->Render();

    const Picture picture = Picture::Decode(camera->Target->ReadPixels().EncodePng());
    // Two units fill 32 pixels, so the quad covers the upper half of the rows. The right edge is
    // at 16 + 1.03125 / 2 * 16 = 24.25, which leaves a quarter of column 24 covered. The way
    // through PNG must keep the rows and the alpha.
    EXPECT_THAT(picture.At(16, 24), IsColor(Colors::Red));
    EXPECT_THAT(picture.At(16, 8), IsColor(Colors::Clear));
    EXPECT_THAT(picture.At(24, 24).a, testing::AllOf(testing::Gt(0), testing::Lt(255))) << "a quarter is covered";

    camera->Target->Clear(Colors::Blue);
    EXPECT_THAT(camera->Target->ReadPixels().At(16, 24), IsColor(Colors::Blue));
}

TEST_F(Cameras, AHiddenCameraTakesNoPicturesByItself) {
    LoadObjects("{name: Shot, Camera: {Behind: Color, Background: red}}");
    const auto camera = Named<Camera>("Shot");
    camera->Target = RenderTexture::Create(8, 8, 1);
    for (const bool isHidden : {true, false}) {
        // Blue that remains shows that the camera did not draw in this round.
        camera->Target->Clear(Colors::Blue);
        SetHidden(camera, isHidden);
        Draw();
        EXPECT_THAT(camera->Target->ReadPixels().At(4, 4), IsColor(isHidden ? Colors::Blue : Colors::Red));
    }
}

TEST_F(Cameras, TheRenderScaleBlursOnlyTheScaledOnes) {
    Screen::Resize(100, 100);
    LoadObjects(R"(
- {name: View, Camera: {Behind: Color, OrthographicSize: 1}}
- {mesh: quad, materials: unlit, position: [1, 0, 2], scale: 2}
)");
    // The camera's picture shrinks to 10 by 10, so one of its pixels spans ten on the screen. The
    // quad's left edge lies at column 50, where stretching blends it with the dark beside it; at
    // column 90 white meets white.
    Graphics::SetRenderScale(0.1f);
    Draw();
    EXPECT_THAT(PixelAt({90, 50}), IsColor(Colors::White));
    EXPECT_THAT(PixelAt({50, 50}), IsColor(Colors::Gray, 30));

    Named<Camera>("View")->Scaled = false;
    Draw();
    // At full size the edge is sharp again, and column 50 is the quad's first.
    EXPECT_THAT(PixelAt({50, 50}), IsColor(Colors::White));
}

}  // namespace
}  // namespace engine
