#include "race/hud/controls/gestures.h"

#include <gmock/gmock.h>

#include "race/hud/elements/element_animations.h"
#include "tests/support/engine_test.h"

namespace race {
namespace {

class GestureTest : public test::EngineTest {
protected:
    float Reported = 9;
    Action<float> Report = [this](float value) { Reported = value; };
};

TEST_F(GestureTest, TheWheelFollowsItsCurveAndCarriesTheSteeringOver) {
    struct Row {
        float Sensitivity;
        float Drag;
        float Steer;
    };
    for (const auto& row : {Row{0, 0.006f, 0},
                            {0, 0.0675f, 0.549f},
                            {0.5f, -0.0675f, -0.712f},
                            {7, 0.0675f, 0.923f},
                            {0, 0.5f, 0.962f}}) {
        SteerControl control(0.135f, std::make_unique<LatePowerCurve>(0.05f, 0.75f), Report);
        control.ChangeSensitive(row.Sensitivity);
        control.OnPointerDown({0.1f, 0}, 0);
        control.OnDrag({0.1f + row.Drag, 0});
        EXPECT_NEAR(Reported, row.Steer, 0.001f);
    }
    for (const float steer : {-0.9f, 0.01f, 0.6f}) {
        SteerControl control(0.135f, std::make_unique<TwoPowerCurve>(0.3f, 1.5f, 2), Report);
        control.OnPointerDown({0.2f, 0}, steer);
        control.OnDrag({0.2f, 0});
        EXPECT_NEAR(Reported, steer, 0.001f);
    }
}

TEST_F(GestureTest, TheBrakeIgnoresTheFirstOfTheDrag) {
    BrakeControl brake(0.05f, 0.2f, Report);
    brake.OnPointerDown({0, 0.3f});
    brake.OnDrag({0, 0.26f});
    EXPECT_EQ(Reported, 0);
    brake.OnDrag({0, 0.15f});
    EXPECT_NEAR(Reported, 0.5f, 0.001f);
    brake.OnPointerUp();
    EXPECT_EQ(Reported, 0);
}

TEST_F(GestureTest, ADoubleTapIsTwoShortPressesCloseTogether) {
    int fired = 0;
    DoubleTapControl taps(0.15f, 0.25f, [&] { ++fired; });
    const auto firesAfter = [&](double gap, double press) {
        RunSeconds(gap);
        taps.OnPointerDown();
        RunSeconds(press);
        taps.OnPointerUp();
        return std::exchange(fired, 0) == 1;
    };
    EXPECT_FALSE(firesAfter(1, 0.05));
    EXPECT_TRUE(firesAfter(0.1, 0.05));
    EXPECT_FALSE(firesAfter(0.3, 0.05));
    EXPECT_FALSE(firesAfter(0.02, 0.2));
    EXPECT_FALSE(firesAfter(0.02, 0.05));
    taps.SetBlock(true);
    EXPECT_FALSE(firesAfter(0.1, 0.05));
    taps.SetBlock(false);
    EXPECT_TRUE(firesAfter(0.1, 0.05));

    FrameSeconds = 1.0 / 12;  // A tap of a tenth of a second may then seem to last for two frames.
    EXPECT_FALSE(firesAfter(1, 2 * FrameSeconds));
    EXPECT_TRUE(firesAfter(FrameSeconds, 2 * FrameSeconds));
    EXPECT_FALSE(firesAfter(FrameSeconds, 4 * FrameSeconds));
}

TEST(ClockFormats, CutEachPartDown) {
    using namespace GameModeUIElementSharedProperties;
    EXPECT_EQ(GetClockMSFormat(59.9f), "00:59");
    EXPECT_EQ(GetClockMSFormat(3725), "02:05");
    EXPECT_EQ(GetClockHMSFormat(3725), "01:02:05");
    EXPECT_EQ(GetClockFormatText(75.456f), "01:15:45");
}

}  // namespace
}  // namespace race
