/*
 * Walks a capsule figure through a small scene of boxes and checks where it ends up, how fast it
 * says it went and whether it stands on the ground. Walk turns a velocity into one Move per frame,
 * so the distance asked for is velocity * frames * 0.01.
 */
#include "engine/physics/capsule_controller.h"

#include "engine/core/frame_time.h"
#include "engine/math/rotation.h"
#include "engine/physics/collider.h"
#include "tests/support/engine_test.h"

namespace engine {
namespace {

/// A floor at 0, a wall whose face is at z = 5, and a figure at the origin. Frames take a hundredth of a second.
class CapsuleControllerTest : public test::EngineTest {
protected:
    CapsuleControllerTest() {
        FrameSeconds = 0.01;
        // The top is at -0.5 + 1 / 2 = 0, and the near face of the wall below at 5.5 - 1 / 2 = 5.
        Box({0, -0.5f, 0}, {100, 1, 100});
        Box({0, 2, 5.5f}, {20, 4, 1});
        Figure = Spawn<CapsuleController>();
        RunFrames();
    }

    static Weak<BoxCollider> Box(Vector3 center, Vector3 size) {
        const auto box = Spawn<BoxCollider>();
        box->GetTransform()->SetPosition(center);
        box->SetSize(size);
        return box;
    }

    // The frame runs before the move, so Delta belongs to the frame just run.
    void Walk(Vector3 velocity, int frames) {
        for (int frame = 0; frame < frames; ++frame) {
            RunFrames();
            Figure->Move(velocity * Time::Delta());
        }
    }
    Vector3 Place() const { return Figure->GetTransform()->Position(); }

    Weak<CapsuleController> Figure;
};

TEST_F(CapsuleControllerTest, SlidesAlongAWallAndTellsItsRealVelocity) {
    Walk({0, 0, 3}, 100);
    EXPECT_NEAR(Place().z, 3, 0.01f);
    EXPECT_NEAR(Figure->Velocity().z, 3, 0.01f);

    // Asks for 6 m more along z, but the wall stops the figure one radius short of 5. Along x it
    // still gets its full 2 * 200 * 0.01 = 4 m.
    Walk({2, 0, 3}, 200);
    EXPECT_NEAR(Place().z, 5 - Figure->Radius, 0.01f);
    EXPECT_NEAR(Place().x, 4, 0.05f);
    EXPECT_NEAR(Figure->Velocity().x, 2, 0.05f);
    EXPECT_NEAR(Figure->Velocity().z, 0, 0.05f);

    // Frames without a Move bring the velocity to zero.
    RunFrames(3);
    EXPECT_EQ(Figure->Velocity(), Vectors::Zero);
}

TEST_F(CapsuleControllerTest, PassesNoWallHoweverFastItGoes) {
    // One move of 30 m ends far behind the wall, so a check of the end point alone would miss it.
    Figure->Move({0, 0, 30});
    EXPECT_NEAR(Place().z, 5 - Figure->Radius, 0.01f);
}

TEST_F(CapsuleControllerTest, ClimbsAStepButNoBench) {
    // The step is 0.2 high and reaches from z = 1.5 to 2.5. After 100 frames the figure is at z =
    // 2, on top; 70 more take it to 3.4, down on the floor again.
    Box({0, 0.1f, 2}, {10, 0.2f, 1});
    Walk({0, 0, 2}, 100);
    EXPECT_NEAR(Place().y, 0.2f, 0.01f);
    Walk({0, 0, 2}, 70);
    EXPECT_NEAR(Place().y, 0, 0.01f);

    // The face is at x = -2.5 and the top at 0.8, too high to climb.
    Box({-3, 0.4f, 0}, {1, 0.8f, 100});
    Walk({-3, 0, 0}, 200);
    EXPECT_NEAR(Place().x, -2.5f + Figure->Radius, 0.01f);
    EXPECT_NEAR(Place().y, 0, 0.01f);
}

TEST_F(CapsuleControllerTest, FallsToTheGroundAndWalksThroughTriggersAndItsOwnColliders) {
    const auto area = Box({0, 1, 1}, {2, 2, 1});
    area->SetTrigger(true);
    const auto own = Figure->GetObject()->Add<SphereCollider>();
    own->SetCenter({0, 1, 0.4f});
    // Walk asks for no downward speed, so the fall comes from the controller. Five metres take
    // about a second of the 1.5 s walk.
    Figure->GetTransform()->SetPosition({0, 5, 0});
    Walk({0, 0, 1}, 150);
    EXPECT_NEAR(Place().y, 0, 0.01f);
    EXPECT_NEAR(Place().z, 1.5f, 0.01f);
    EXPECT_TRUE(Figure->IsGrounded());
}

}  // namespace
}  // namespace engine
