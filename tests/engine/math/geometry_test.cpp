/*
 * Checks the scalar, vector, rotation and shape functions against values worked out by hand. The
 * cases lean on the edges: halves, overflow, angles across zero, opposite or zero directions, and
 * boxes that just touch. Results that pass through trigonometry are compared with Near or a
 * tolerance, and exact ones with EXPECT_EQ.
 */
#include <climits>

#include "engine/math/bounds.h"
#include "engine/math/ray.h"
#include "engine/math/rect.h"
#include "engine/math/rotation.h"
#include "tests/engine/math/near.h"

namespace {

using namespace engine;
using namespace engine::Vectors;
using test::Near;

TEST(Scalars, RoundHalvesToEvenAndSaturate) {
    const std::pair<double, int> rows[] = {
        {0.5, 0}, {1.5, 2}, {2.5, 2}, {-2.5, -2}, {2.51, 3}, {1e20, INT_MAX}, {-INFINITY, INT_MIN}, {NAN, 0}};
    for (const auto& [value, expected] : rows) EXPECT_EQ(Math::RoundToInt(value), expected) << value;
    EXPECT_EQ(Math::FloorToInt(-0.1), -1);
    // Two to the 63rd is one more than the largest value, so it saturates.
    EXPECT_EQ(Math::TruncateToInt<std::int64_t>(0x1p63), INT64_MAX);
    // 0.125 is exact in binary, so this is a true half and goes to the even digit.
    EXPECT_EQ(Math::Round(0.125, 2), 0.12);
}

TEST(Scalars, WrapNegativeValuesAndTakeTheShortWayRound) {
    EXPECT_EQ(Math::Repeat(-1, 10), 9);
    // 13 is 3 past the turning point, so it comes back to 7.
    EXPECT_EQ(Math::PingPong(13, 10), 7);
    EXPECT_EQ(Math::DeltaAngle(350, 10), 20);
    EXPECT_EQ(Math::DeltaAngle(0, -180), 180);
    // The short way from 10 to 350 is -20, and three quarters of it gives -5. The result is not
    // wrapped to 355.
    EXPECT_EQ(Math::LerpAngle(10, 350, 0.75f), -5);
    EXPECT_EQ(Math::MoveTowardsAngle(10, 350, 5), 5);
}

TEST(Scalars, SmoothDampIgnoresTheFrameRateAndNeverOvershoots) {
    for (const int steps : {1, 60}) {
        float value = 0, velocity = 0;
        for (int step = 0; step < steps; ++step) value = Math::SmoothDamp(value, 1, velocity, 1, 1.0f / steps);
        // This is the exact solution 1 - (1 + 2t)e^(-2t) at t = 1, about 0.594, which one step
        // must reach as well as sixty.
        EXPECT_NEAR(value, 1 - 3 * std::exp(-2.0f), 1e-4f);
    }
    // The calls below share this velocity, so their order matters: a step of no time leaves the
    // value alone, and the next reaches the target and sets the velocity to 0.
    float velocity = 1000;
    EXPECT_EQ(Math::SmoothDamp(0, 1, velocity, 1, 0), 0);
    EXPECT_EQ(Math::SmoothDamp(0, 1, velocity, 1, 0.1f), 1);
    EXPECT_EQ(velocity, 0);
    // A top speed of 2 for one second keeps the value below 2, however far the target is.
    EXPECT_LT(Math::SmoothDamp(0, 1000, velocity, 1, 1, 2), 2);
}

TEST(Vectors, SpaceIsLeftHanded) {
    EXPECT_EQ(Cross(Up, Forward), Right);
    EXPECT_FLOAT_EQ(SignedAngle(Forward, Right, Up), 90);
    EXPECT_FLOAT_EQ(SignedAngle(Forward, {-1, 0, 1}, Up), -45);
    EXPECT_TRUE(Near(Euler(0, 90, 0) * Forward, Right));
    EXPECT_TRUE(Near(Euler(90, 0, 0) * Forward, Down));
    EXPECT_TRUE(Near(Euler(90, 90, 90) * Right, Right));  // z takes it up, x forward, y right.
}

TEST(Vectors, TurnEvenlyAlsoWhenOppositeOrZero) {
    // Angle and length are blended separately: 30 of 90 degrees, and a length of 2 on the way from
    // 1 to 4.
    EXPECT_TRUE(Near(Slerp(Forward, Right * 4.0f, 1 / 3.0f), {1, 0, std::sqrt(3.0f)}));
    // Opposite directions leave the plane of the turn open; here it goes by way of Right.
    EXPECT_TRUE(Near(Slerp(Forward, Back, 0.5f), Right));
    EXPECT_TRUE(Near(Slerp(Zero, Up, 0.5f), {0, 0.5f, 0}));
    // The turn is 30 degrees and the length may grow by 1, from 1 to 2.
    EXPECT_TRUE(Near(RotateTowards(Forward, Left * 5.0f, 30, 1), {-1, 0, std::sqrt(3.0f)}));
    EXPECT_TRUE(Near(RotateTowards(Forward, Left, 120, 0), Left));
    EXPECT_EQ(Normalized(Vector3(9e-6f, 0, 0)), Zero);
    EXPECT_EQ(ProjectOnPlane(One, Zero), One);
    EXPECT_EQ(Angle(Zero, -One), 0);
}

TEST(Rotations, EulerAnglesReadBackWithinOneTurn) {
    // At x = 90 or -90, y and z turn about the same axis, so z reads back as 0 and y takes up
    // both: 50 - 20 = 30 looking down, 50 + 20 = 70 looking up.
    const std::pair<Vector3, Vector3> rows[] = {{{10, 20, 30}, {10, 20, 30}}, {{-10, -20, -30}, {350, 340, 330}},
                                                {{0, 360, 0}, {0, 0, 0}},     {{120, 0, 0}, {60, 180, 180}},
                                                {{90, 50, 20}, {90, 30, 0}},  {{-90, 50, 20}, {270, 70, 0}}};
    for (const auto& [given, expected] : rows) EXPECT_TRUE(Near(EulerAngles(Euler(given)), expected, 0.01f));
}

TEST(Rotations, LookAlongAnyDirection) {
    // Up and Down run along the default up direction, so the roll must be chosen some other way.
    for (const Vector3& direction : {Vector3(1, 2, 3), Back, Up, Down}) {
        EXPECT_TRUE(Near(LookRotation(direction) * Forward, Normalized(direction)));
        EXPECT_TRUE(Near(FromToRotation(Up, direction) * Up, Normalized(direction)));
    }
    EXPECT_TRUE(Near(LookRotation(Back) * Up, Up));
    // The part of the hint along Forward is dropped, which leaves Right.
    EXPECT_TRUE(Near(LookRotation(Forward, {1, 0, 1}) * Up, Right));
    EXPECT_EQ(LookRotation(Zero), NoRotation);
}

TEST(Rotations, BlendTheShortWay) {
    const auto from = Euler(0, 350, 0), to = Euler(0, 30, 0);
    EXPECT_NEAR(Angle(from, to), 40, 1e-3f);
    // The way from 350 to 30 leads through 0 and is 40 degrees long, so three quarters of it end
    // at 20.
    EXPECT_TRUE(Near(EulerAngles(Slerp(from, to, 0.75f)), {0, 20, 0}));
    EXPECT_TRUE(Near(EulerAngles(Lerp(from, to, 0.5f)), {0, 10, 0}));
    EXPECT_TRUE(Near(EulerAngles(RotateTowards(from, to, 15)), {0, 5, 0}));
}

TEST(Shapes, BoundsFollowAMatrixAndGrow) {
    // Scaling comes first, then the turn, then the move: the centre goes from z = 1 to 2, to x = 2
    // and to 12, and the length of 3 becomes 6 along x.
    auto box = Bounds{Forward, {1, 1, 3}}.Transformed(Trs({10, 0, 0}, Euler(0, 90, 0), {1, 1, 2}));
    EXPECT_TRUE(Near(box.Center, {12, 0, 0}));
    EXPECT_TRUE(Near(box.Size, {6, 1, 1}));
    EXPECT_FALSE(box.Contains(Right));
    box.Encapsulate(Zero);
    EXPECT_TRUE(box.Contains(Right));
}

TEST(Shapes, TouchingIsNoOverlapAndRaysDoNotHitBehind) {
    const Rect rect{0, 0, 4, 4};
    EXPECT_EQ(rect.Intersection({3, -1, 5, 3}), (Rect{3, 0, 1, 2}));
    EXPECT_FALSE(rect.Overlaps({4, 0, 1, 1}));

    const Plane floor(Up, {0, 2, 0});
    // The direction has length 5 and drops 3, so a ray falls 0.6 per unit and needs 5 units to
    // fall from 5 to 2.
    EXPECT_FLOAT_EQ(floor.Raycast({{0, 5, 0}, {4, -3, 0}}).value(), 5);
    EXPECT_FALSE(floor.Raycast({{0, 5, 0}, Up}));
    EXPECT_FALSE(floor.Raycast({{0, 5, 0}, Right}));
}

}  // namespace
