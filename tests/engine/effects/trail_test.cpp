#include "engine/effects/trail_renderer.h"
#include "engine/render/camera.h"
#include "tests/support/content/render_test.h"

namespace engine {
namespace {

class TrailTest : public test::RenderTest {
protected:
    /// At 10 units a second along x.
    void Drive(int frames) {
        for (int frame = 0; frame < frames; ++frame) {
            Trail->GetTransform()->Translate({10.0f / 60, 0, 0});
            RunFrames();
        }
    }

    Weak<TrailRenderer> Trail = LoadObjects(R"(
        - {name: Trail, TrailRenderer: {materials: unlit, Flat: true, Tint: "#FF0000", MinDistance: 2}}
        - {name: Camera, tag: MainCamera, Camera: {Behind: Color, OrthographicSize: 20}, position: [0, 9, 0], rotation: [90, 0, 0]}
    )")
                                    ->Find<TrailRenderer>();
};

TEST_F(TrailTest, IsAsLongAsItsLifetimeAndDiesAwayAtRest) {
    Drive(100);
    EXPECT_NEAR(Trail->WorldBounds().Size.x, 10 + Trail->Width, 0.01f);
    EXPECT_LE(Trail->PointCount(), 7);
    Trail->Lifetime = 0.5f;
    Drive(1);
    EXPECT_NEAR(Trail->WorldBounds().Size.x, 5 + Trail->Width, 0.01f);
    RunSeconds(0.6);
    EXPECT_LE(Trail->PointCount(), 1);
}

TEST_F(TrailTest, LiesFlatAndLeavesAGapWhileItDoesNotEmit) {
    for (const bool emitting : {true, false, true}) {
        Trail->Emitting = emitting;
        Drive(18);
    }
    Draw();
    EXPECT_THAT(PixelOver({1.5f, 0, 0.4f}), test::IsColor(Colors::Red));
    EXPECT_THAT(PixelOver({1.5f, 0, 0.6f}), test::IsColor(Colors::Black));
    EXPECT_THAT(PixelOver({4.5f, 0, 0}), test::IsColor(Colors::Black));
    EXPECT_THAT(PixelOver({7.5f, 0, 0}), test::IsColor(Colors::Red));
}

}  // namespace
}  // namespace engine
