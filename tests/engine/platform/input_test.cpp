/*
 * Feeds made-up touches, keys and text into Input and checks what a frame makes of them. Posted
 * events wait in a queue until RunFrames takes them in, so each test posts, runs a frame and then
 * asks. Presses, releases and typed text are reported for that one frame, while held pointers and
 * keys carry over to the next. The last test checks the screen's size and safe area in the same
 * spirit.
 */
#include "engine/platform/input.h"

#include "engine/platform/screen.h"
#include "tests/support/engine_test.h"

namespace {

using namespace engine;
using enum InputEvent::Type;

class InputTest : public test::EngineTest {
protected:
    static std::vector<InputEvent::Type> EventKinds() {
        std::vector<InputEvent::Type> kinds;
        for (const auto& event : Input::Events()) kinds.push_back(event.Kind);
        return kinds;
    }
};

TEST_F(InputTest, FingersAreFollowedFromFrameToFrame) {
    Input::PostPointerDown({10, 10}, 4);
    EXPECT_FALSE(Input::IsPointerHeld());
    RunFrames();
    EXPECT_TRUE(Input::PointerWentDown());

    Input::PostPointerMove({12, 10}, 4);
    Input::PostPointerDown({50, 50}, 9);
    // Finger 4 went from (10, 10) over (12, 10) to (15, 11), so its delta sums both steps to (5,
    // 1). It stays in the list for the frame in which it ends.
    Input::PostPointerUp({15, 11}, 4);
    RunFrames();
    ASSERT_EQ(Input::PointerCount(), 2);
    EXPECT_EQ(Input::Pointers()[0].Delta, Vector2(5, 1));
    EXPECT_TRUE(Input::Pointers()[0].Ended && Input::Pointers()[1].Began);
    // Finger 9 came down before finger 4 was lifted, so the pointer as a whole neither went down
    // nor up.
    EXPECT_FALSE(Input::PointerWentDown() || Input::PointerWentUp());

    RunFrames();
    ASSERT_EQ(Input::PointerCount(), 1);
    EXPECT_FALSE(Input::Pointers()[0].Began);
    EXPECT_EQ(Input::PointerPosition(), Vector2(50, 50));
}

TEST_F(InputTest, ATapOrKeyWithinOneFrameIsNotLost) {
    Input::PostPointerDown({1, 2});
    Input::PostPointerUp({1, 2});
    Input::PostKeyDown(Key::Escape);
    Input::PostKeyUp(Key::Escape);
    Input::PostText("é");
    RunFrames();
    EXPECT_TRUE(Input::PointerWentDown() && Input::PointerWentUp() && Input::BackWasPressed());
    // Both ends of the press are reported, yet nothing counts as held once the frame has taken
    // them in.
    EXPECT_FALSE(Input::IsPointerHeld() || Input::IsKeyHeld(Key::Escape));
    EXPECT_EQ(Input::TypedText(), "é");

    RunFrames();
    EXPECT_FALSE(Input::PointerWentDown() || Input::BackWasPressed());
    EXPECT_EQ(Input::TypedText(), "");
}

TEST_F(InputTest, EveryPressEndsExactlyOnce) {
    // A release without a press yields no event, and a second press of the same pointer first
    // cancels the one before.
    Input::PostPointerUp({});
    Input::PostPointerDown({});
    Input::PostPointerDown({});
    Input::PostKeyDown(Key::A);
    RunFrames();
    EXPECT_EQ(EventKinds(), (std::vector{PointerDown, PointerCancel, PointerDown, KeyDown}));

    // The repeat stays among the events but is not a new press. Releasing everything then ends the
    // pointer with a cancel and the key with an up, which leaves nothing for the last release to
    // end.
    Input::PostKeyDown(Key::A);
    Input::PostReleaseAll();
    Input::PostPointerUp({});
    RunFrames();
    EXPECT_EQ(EventKinds(), (std::vector{KeyDown, PointerCancel, KeyUp}));
    EXPECT_FALSE(Input::KeyWentDown(Key::A)) << "a repeat is no new press";
}

TEST_F(InputTest, TheScreenReportsOnlyRealChanges) {
    int changes = 0;
    Screen::OnResized() += [&] { ++changes; };
    Screen::Resize(540, 960);
    Screen::Resize(0, 0);
    Screen::SetSafeInsets(0, 20, 0, 80);
    Screen::Resize(600, 1000);
    EXPECT_EQ(changes, 2);
    // The insets outlast the resize. The second one, 20, moves the start up, and both shorten the
    // height: 1000 - 20 - 80 = 900.
    EXPECT_EQ(Screen::SafeArea(), (Rect{0, 20, 600, 900}));
}

}  // namespace
