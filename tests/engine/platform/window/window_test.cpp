/*
 * Runs the engine in a real window on a virtual display and checks input, resizing, presenting,
 * pausing and quitting. Input comes either through the display, as from a player, or as SDL events
 * pushed into the queue. What passes through the display arrives some frames later, so those tests
 * poll with RunUntil instead of counting frames. The last test has no display and checks the error
 * for that case.
 */
#include "engine/platform/window/window.h"

#include <array>
#include <cstdlib>
#include <thread>

#include <GLES3/gl3.h>
#include <SDL.h>

#include "engine/core/application.h"
#include "engine/platform/input.h"
#include "engine/platform/screen.h"
#include "engine/platform/screen_orientation.h"
#include "engine/render/encoded_texture.h"
#include "engine/render/quick_picture.h"
#include "tests/support/content/render_test.h"
#include "tests/support/virtual_display.h"

namespace engine {
namespace {

// The order of the bases matters: the display is set up before the engine's fixture and taken down
// after it, so the window has a display for its whole life.
class RealWindow : private test::VirtualDisplay, public test::RenderTest {
protected:
    RealWindow() {
        Graphics::OpenWindow("Under test");
        RunFrames(2);
    }

    // The title must match the one given to OpenWindow, as the window is looked up by it.
    static void Send(const std::string& commands) { VirtualDisplay::Send("Under test", commands); }
};

TEST_F(RealWindow, MouseKeysAndTextArriveAndFollowAResize) {
    Send("windowfocus --sync %1 mousemove --window %1 100 60 mousedown 1");
    ASSERT_TRUE(RunUntil(Input::IsPointerHeld));
    // The window counts from the top and the engine from the bottom, both to the middle of the
    // pixel: 960 - 60.5 = 899.5.
    EXPECT_LT(Distance(Input::PointerPosition(), Vector2(100.5f, 899.5f)), 0.01f);

    Send("mouseup 1 windowsize --sync %1 300 400");
    ASSERT_TRUE(RunUntil([] { return Screen::Size() == Vector2(300, 400) && !Input::IsPointerHeld(); }));

    Input::SetTextWanted(true);
    RunFrames();
    Send("key q keydown Escape");
    // Typed text lasts for one frame, so it is gathered in every round. Escape is sent after the
    // letter and stays down, which makes it a mark that polling cannot miss.
    std::string typed;
    EXPECT_TRUE(RunUntil([&] {
        typed += Input::TypedText();
        return Input::IsKeyHeld(Key::Escape);
    }));
    EXPECT_EQ(typed, "q");
}

TEST_F(RealWindow, KeepsItsPictureUntilTheNextOneHasItsTextures) {
    const auto file = QuickPicture::Encode(Picture(800, 800));
    DrawList list;
    // The picture is handed over encoded, so its texture is not ready in the first frame that
    // wants it.
    list.AddQuad({.Main = EncodedTexture::Create({800, 800}, [&] { return file; })}, std::array<DrawVertex, 4>());
    Graphics::OnCollectDrawLists() += [&](std::vector<PlacedDrawList>& lists) { lists.push_back({.List = &list}); };

    const int shown = Graphics::DrawnFrameCount();
    RunFrames();
    EXPECT_EQ(Graphics::Statistics().MissingTextures, 1);
    // A frame that lacks a texture is not shown; the picture before stays up.
    EXPECT_EQ(Graphics::DrawnFrameCount(), shown);
    EXPECT_TRUE(RunUntil([&] { return Graphics::DrawnFrameCount() > shown; }));
    EXPECT_EQ(Graphics::Statistics().MissingTextures, 0);

    const int whole = Graphics::DrawnFrameCount();
    // The hold lasts for one frame and then lifts by itself.
    Graphics::HoldPicture();
    RunFrames();
    EXPECT_EQ(Graphics::DrawnFrameCount(), whole);
    RunFrames();
    EXPECT_EQ(Graphics::DrawnFrameCount(), whole + 1);
}

TEST_F(RealWindow, TurnsWithTheScreenInTheNextFrame) {
    Screen::RequestOrientation(ScreenOrientation::LandscapeLeft);
    EXPECT_EQ(Screen::Orientation(), ScreenOrientation::Portrait);
    RunFrames();
    EXPECT_EQ(Screen::Orientation(), ScreenOrientation::LandscapeLeft);
    EXPECT_EQ(Screen::Size(), Vector2(960, 540));

    int width = 0;
    int height = 0;
    // The engine's size turns at once, but the real window follows in its own time.
    const auto isWide = [&] {
        SDL_GetWindowSize(SDL_GL_GetCurrentWindow(), &width, &height);
        return width == 960 && height == 540;
    };
    EXPECT_TRUE(RunUntil(isWide));
    // Late resize events from the window must not turn the screen back.
    RunFrames(5);
    EXPECT_EQ(Screen::Size(), Vector2(960, 540));

    // A window that the player has made upright already is left alone.
    Screen::Resize(400, 700);
    Screen::RequestOrientation(ScreenOrientation::Portrait);
    RunFrames();
    EXPECT_EQ(Screen::Size(), Vector2(400, 700));
}

TEST_F(RealWindow, ShowsTheCamerasAtTheDrawIntervalAndQuitsWhenClosed) {
    LoadObjects("{Camera: {Behind: Color, Background: '#FF8000'}}");
    Graphics::SetDrawInterval(3);
    const int before = Graphics::DrawnFrameCount();
    RunFrames(9);
    // With an interval of 3, nine frames give three pictures.
    EXPECT_EQ(Graphics::DrawnFrameCount() - before, 3);

    PackedColor pixel;
    // Framebuffer 0 is the window's own, so this reads what was really presented.
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glReadPixels(10, 10, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
    EXPECT_THAT(pixel, test::IsColor(Color::FromRgb(0xFF8000)));

    SDL_Event close{.type = SDL_QUIT};
    SDL_PushEvent(&close);
    RunFrames();
    EXPECT_TRUE(Application::IsQuitting());

    bool hasQuit = false;
    // Added after quitting has begun and still called: the listeners run when the application
    // ends, not when the request comes in. The flag is captured by reference and outlives the
    // restart.
    Application::OnQuit() += [&hasQuit] { hasQuit = true; };
    Restart();
    EXPECT_TRUE(hasQuit);
}

TEST_F(RealWindow, RestsWhileMinimisedUntilItIsFetchedBack) {
    const auto push = [](SDL_WindowEventID change) {
        SDL_Event event{.type = SDL_WINDOWEVENT};
        event.window.event = static_cast<Uint8>(change);
        SDL_PushEvent(&event);
    };
    push(SDL_WINDOWEVENT_MINIMIZED);
    RunFrames();
    EXPECT_TRUE(Application::IsPaused());

    while (SDL_HasEvents(SDL_FIRSTEVENT, SDL_LASTEVENT)) RunFrames();
    // The queue was drained first, so the wait below has nothing old to return for. The push comes
    // from another thread, because this one may be blocked in the wait.
    const std::jthread player([&] { push(SDL_WINDOWEVENT_RESTORED); });
    while (Application::IsPaused()) {
        Window::AwaitEvent();
        // The wait leaves the event in the queue for the next frame to handle. Other events may
        // come first, hence the loop.
        ASSERT_TRUE(SDL_HasEvents(SDL_FIRSTEVENT, SDL_LASTEVENT));
        RunFrames();
    }

    // A wait that ignored quitting would keep a minimised program from ending.
    Application::Quit();
    Window::AwaitEvent();  // Returns, though nothing comes.
}

using NoDisplay = test::EngineTest;

TEST_F(NoDisplay, OpeningTheWindowPointsToHeadless) {
    // Without either variable there is neither an X11 nor a Wayland display to find, and the error
    // must name the option that does without one.
    unsetenv("DISPLAY");
    unsetenv("WAYLAND_DISPLAY");
    EXPECT_THAT([] { Graphics::OpenWindow("Nowhere"); },
                testing::ThrowsMessage<Error>(testing::HasSubstr("--headless")));
    EXPECT_FALSE(Window::IsOpen());
}

}  // namespace
}  // namespace engine
