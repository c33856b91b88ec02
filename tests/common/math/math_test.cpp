/*
 * Compares geometry and number helpers with results small enough to work out on paper. The first
 * two tests are tables of computed and expected pairs, where a failure prints the row number
 * counted from zero. The others cover line crossings, smoothed paths, and turning over time, where
 * the length of a frame enters the result.
 */
#include "common/geometry/relative_position.h"
#include "common/geometry/transform_handle_general.h"
#include "common/math/math_kit.h"
#include "common/math/numbers.h"
#include "engine/physics/rigidbody.h"
#include "spare/common/math/catmull_rom_spline.h"
#include "tests/support/content/content_test.h"

namespace common {
namespace {

using MathTest = test::ContentTest;
namespace Handle = TransformHandleGeneral;

TEST_F(MathTest, NumbersComeOutAsWorkedByHand) {
    const std::vector<float> marks{10, 20, 30};
    // Rises by 5 per unit, so the value 3 is reached at 0.6. The value 11 is never reached, and
    // the search answers -1.
    const auto ramp = Curve::Linear(0, 0, 2, 10);
    // Several rows fix an edge case. A source range of zero width maps to the middle of the
    // target, 150. ProjectPercent is not clamped: 3 along a length of 2 gives 1.5. Without any
    // marks GetLOD gives -1. Angles wrap to a range that includes -180 but not 180, so 540 becomes
    // -180.
    const std::pair<float, float> cases[] = {
        {MathKit::Remap(5, 0, 10, 100, 200), 150},
        {MathKit::Remap(9, 3, 3, 100, 200), 150},
        {MathKit::RemapClamp(20, 0, 10, 1, 0), 0},
        {MathExtend::RemapClamp(-5, 0, 10, 1, 2), 1},
        {MathKit::SmoothStep(0.25f, 0, 1), 0.15625f},
        {MathKit::Noise01(0, 0), 0.5f},
        {MathKit::BinaryLerpSearch(marks, 22), 0.2f},
        {MathKit::BinaryLerpSearch(marks, 99), 1},
        {MathKit::ProjectPercent({3, 1, 0}, {}, {2, 0, 0}), 1.5f},
        {Helper::GetLOD(15, marks), 0},
        {Helper::GetLOD(25, marks), 1},
        {Helper::GetLOD(35, marks), 2},
        {Helper::GetLOD(5, {}), -1},
        {Helper::RevertEvaluate(ramp, 3, 0, 2), 0.6f},
        {Helper::RevertEvaluate(ramp, 11, 0, 2), -1},
        {Handle::ConvertAngle180(540), -180},
        {Handle::ConvertAngle180(-190), 170},
        {QuorUtilGP::IncludeDurable(8, 0.25f), 6},
    };
    // Iterating by reference matters, as the row number is worked out from the address of the row.
    for (const auto& row : cases) EXPECT_NEAR(row.first, row.second, 1e-4) << "row " << &row - cases;
}

TEST_F(MathTest, VectorsComeOutAsWorkedByHand) {
    using namespace Vectors;
    // The unit cube of mass 6 has a moment of inertia of 6 / 12 * (1 + 1) = 1 about each axis, so
    // a torque of 2 gives an angular velocity of 2 in the table.
    const auto cube = LoadObjects("{BoxCollider: {size: 1}, Rigidbody: {mass: 6}}")->Find<Rigidbody>();
    // A line through the sphere gives the crossing on the far side, and a miss gives zero. Div
    // gives 0 for a component whose divisor is 0. The Bezier row weighs its points 1/8, 3/8, 3/8
    // and 1/8, which makes (0.5, 0.75).
    const std::pair<Vector3, Vector3> cases[] = {
        {MathKit::FindIntersection(Zero, 1, {-5, 0, 0}, {5, 0, 0}), Right},
        {MathKit::FindIntersection(Zero, 1, {-5, 2, 0}, {5, 2, 0}), Zero},
        {MathKit::ClosestPointOnLineSegment({3, 1, 0}, Zero, Right), Right},
        {MathKit::BSplineEvaluate(Zero, Right, 2.0f * Right, 3.0f * Right, 0.5f), {1.5f, 0, 0}},
        {MathExtend::CalculateCubicBezierPoint(Zero, Up, Up + Right, Right, 0.5f), {0.5f, 0.75f, 0}},
        {MathExtend::GetDirectionByAngle(Left, Forward, Right, 45), {-0.7071f, 0, 0.7071f}},
        {MathExtend::ConvertRotaAngleToAngularVelocity(3, 2, Zero), {0, 1.5f, 0}},
        {MathExtend::ConvertForceToAngularVelocity(2.0f * Right, Forward, cube), {0, 2, 0}},
        {QuorUtilGP::Rotate(Forward, 90), Right},
        {Handle::Div(1, {2, 0, 4}), {0.5f, 0, 0.25f}},
    };
    for (const auto& row : cases) EXPECT_LT(Distance(row.first, row.second), 1e-3) << "row " << &row - cases;
}

TEST_F(MathTest, LinesCrossAlsoBeyondTheirSegments) {
    EXPECT_TRUE(MathKit::Intersect({0, 0}, {2, 2}, {0, 2}, {2, 0}));
    EXPECT_FALSE(MathKit::Intersect({0, 0}, {1, 0}, {0, 1}, {1, 1}));
    const auto beyond = MathKit::Intersect({0, 0}, {1, 1}, {2, 0}, {3, -1});
    EXPECT_FALSE(beyond);
    // The lines y = x and x + y = 2 meet at (1, 1), which lies before the start of the second
    // segment. The result is false, yet the point is still filled in.
    EXPECT_EQ(beyond.Point, Vector2(1, 1));
}

TEST_F(MathTest, SmoothingPassesThroughEveryPoint) {
    const List<Vector2> corner{{0, 0}, {16, 0}, {16, 16}};
    const auto open = CatmullRomSpline::GenerateSmoothPointsOpen(corner, 2);
    // The end points count twice as their own neighbours. Halfway between two points the weights
    // are -1, 9, 9 and -1 sixteenths: x is (9 * 16 - 16) / 16 = 8 and y is -16 / 16 = -1.
    EXPECT_EQ(open, List<Vector2>({{0, 0}, {8, -1}, {16, 0}, {17, 8}, {16, 16}}));
    EXPECT_EQ(CatmullRomSpline::GenerateSmoothPointsClose(corner, 2), open);
}

TEST_F(MathTest, TurnsAndTiltsMakeOneFramesStep) {
    // A quarter of a second per frame turns 120 degrees per second into steps of 30.
    FrameSeconds = 0.25;
    RunFrames();
    const auto plane = SceneObject::Create("Plane")->GetTransform();
    const auto target = SceneObject::Create("Target")->GetTransform();
    target->SetPosition({5, 9, 0});
    EXPECT_TRUE(QuorUtilGP::IsTargetOnRight(plane, target));
    EXPECT_FALSE(QuorUtilGP::IsTargetInFront(plane, target));

    // Straight up has no horizontal part, so this call leaves the heading alone. The next one
    // turns 30 of the 90 degrees towards the target, and 60 remain.
    Handle::RotateToTargetIgnoreHeight(plane, Vectors::Up, 120);
    Handle::RotateToTargetIgnoreHeight(plane, target, 120);
    EXPECT_NEAR(Handle::GetAngleYOfDirAndPoint(plane, target->Position()), -60, 0.01);

    // A rate of 2 over a quarter second closes half the gap to the 40 degree tilt each time: 20,
    // then 30. Leaning the negative way, that reads as 330.
    for (int frame = 0; frame < 2; ++frame) Handle::TiltBodyOnMoveZ(plane, plane, target->Position(), 2, 40);
    EXPECT_NEAR(plane->LocalEulerAngles().z, 330, 0.01);
}

}  // namespace
}  // namespace common
