// A player's way through the real showroom, by touches.

#include <sstream>

#include <gtest/gtest.h>

#include "engine/platform/input.h"
#include "engine/platform/screen.h"
#include "engine/scene/scene.h"
#include "engine/scene/transform.h"
#include "tests/driver/script.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

/// The hall is 39 m long. Its far wall, with the elevator, is at z = 26.
class ShowroomWalk : public testing::Test {
protected:
    // `Watch` runs before each frame, so even a single frame with the camera too far out counts.
    ShowroomWalk() : Game({.Game = {.DataFolder = Data.Path()}, .BeforeFrame = [this] { Watch(); }}) {
        Log::SetLevel(LogLevel::Silent);
        Do("account 30 cars 102,201,301 parts 20\nlaunch-menu\nshow-hall 6");
    }
    void TearDown() override { Game.Finish(); }

    void Do(const std::string& commands) {
        std::istringstream script(commands);
        RunScript(Game, script, "showroom walk");
    }

    // Gives null when no object has that name. `Avatar` and `Eye` use the result unchecked, so
    // they need the hall on screen.
    static Weak<Transform> Find(const char* name) {
        const auto object = Scenes::FindByName(name);
        return object ? object->GetTransform() : nullptr;
    }
    static Vector3 Avatar() { return Find("HarleyGirl")->Position(); }
    static Vector3 Eye() { return Find("Viewer/Camera")->Position(); }
    static float CameraDistance() { return Distance(Avatar(), Eye()); }

    void Watch() {
        // Frames before the hall have no avatar and are passed over. The largest z is kept and
        // does not go down again.
        if (Find("HarleyGirl")) _farthestEye = std::max(_farthestEye, Eye().z);
    }

    // Declared before `Game`, which is built with this folder's path and is destroyed before it.
    test::TemporaryFolder Data;
    float _farthestEye = 0;
    Driver Game;
};

TEST_F(ShowroomWalk, WalksRunsAndIsStoppedByTheWallThatTheCameraDoesNotPass) {
    const float start = Avatar().z;
    Do("walk 0 0.4 2");
    EXPECT_NEAR(Avatar().z - start, 4.6f, 0.6f);
    Do("walk 0 1 2");
    // Still measured from the first start: about 4.6 m from the slow walk and 9.4 m from this one.
    EXPECT_NEAR(Avatar().z - start, 14, 1.5f);
    // Unhindered, three times the last walk would be about 28 m, well past the wall.
    Do("walk 0 1 6");
    EXPECT_GT(Avatar().z, 24);
    EXPECT_LT(Avatar().z, 26);

    // The camera would now lie behind the elevator.
    Do("walk 0 -0.4 1.5\nseconds 2");
    EXPECT_LT(_farthestEye, 26);
}

TEST_F(ShowroomWalk, AParkedCarIsInTheWay) {
    Do("walk -0.45 0.45 6");
    const Vector3 place = Avatar();
    // In the open the same walk takes the avatar about 4.6 m.
    Do("walk 0 0.4 2");
    EXPECT_LT(Distance(Avatar(), place), 4.5f);
}

TEST_F(ShowroomWalk, GoesOnWithTheScreenOnItsSide) {
    const Vector2 upright = Screen::Size();
    Do("tap TurnButton\nframes 30");
    EXPECT_EQ(Screen::Size(), Vector2(upright.y, upright.x));
    const float start = Avatar().z;
    Do("walk 0 1 1.5");
    EXPECT_GT(Avatar().z, start + 5);
    Do("tap TurnButton\nframes 30\nwalk 0 1 1");
    EXPECT_EQ(Screen::Size(), upright);
    EXPECT_GT(Avatar().z, start + 8);
}

TEST_F(ShowroomWalk, ZoomsByWheelAndPinch) {
    Do("seconds 3");
    const float far = CameraDistance();
    Input::PostScroll(Screen::Size() / 2.0f, {0, 4});
    Do("frames 3");
    EXPECT_LT(CameraDistance(), far - 1);
    // Takes back more than the scroll before brought in; the last check expects `far` again after
    // such a scroll.
    Input::PostScroll(Screen::Size() / 2.0f, {0, -20});
    Do("frames 3");

    const Vector2 middle = Screen::Size() / 2.0f;
    Input::PostPointerDown(middle, 1);
    Input::PostPointerDown(middle + Vector2(20, 20), 2);
    Do("frames 2");
    // The fingers part from about 28 to 127 pixels, which has to bring the camera nearer.
    Input::PostPointerMove(middle + Vector2(90, 90), 2);
    Do("frames 20");
    EXPECT_LT(CameraDistance(), far - 1);
    Input::PostReleaseAll();
    Do("frames 2");

    // One thumb walks while the other looks round.
    Input::PostScroll(middle, {0, -20});
    Input::PostPointerDown(Vector2(0.2f, 0.15f) * Screen::Size(), 1);
    Input::PostPointerDown(middle, 2);
    Do("frames 30");
    // This too changes the gap between the two fingers. Were they taken for a pinch, the distance
    // would leave its margin of 0.3.
    Input::PostPointerMove(middle + Vector2(90, 0), 2);
    Do("frames 30");
    EXPECT_NEAR(CameraDistance(), far, 0.3f);
    Input::PostReleaseAll();
    Do("frames 2");
}

}  // namespace
}  // namespace driver
