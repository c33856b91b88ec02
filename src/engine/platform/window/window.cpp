#include "engine/platform/window/window.h"

#include <algorithm>
#include <string_view>
#include <utility>

#include <SDL.h>
#include <fmt/core.h>

#include "engine/core/application.h"
#include "engine/core/frame_system.h"
#include "engine/core/global.h"
#include "engine/platform/input.h"
#include "engine/platform/screen.h"
#include "engine/platform/screen_orientation.h"
#include "engine/platform/window/sdl_input.h"

namespace engine {

namespace {

constexpr int SmallestWindowSide = 160;
constexpr int UsualRefreshRate = 60;

[[noreturn]] void ThrowNoWindow(std::string_view lacking) {
    throw GraphicsUnavailableError(fmt::format("There is no {} to draw with; --headless runs without.", lacking));
}

/// Asking SDL would make the desktop's libraries print complaints of their own.
bool DesktopHasNoDisplay() {
    return std::string_view(SDL_GetPlatform()) == "Linux" && !SDL_getenv("DISPLAY") && !SDL_getenv("WAYLAND_DISPLAY") &&
           !SDL_getenv("SDL_VIDEODRIVER");
}

/// Some remote desktops have 16 bits for a pixel, and some screens 30.
bool HasUnusualColours() {
    constexpr int usualBits = 24;
    SDL_DisplayMode desktop;
    return SDL_GetDesktopDisplayMode(0, &desktop) == 0 && SDL_BITSPERPIXEL(desktop.format) != usualBits;
}

/// SDL's video system, for as long as this lives.
class SdlVideo {
public:
    SdlVideo() {
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");  // The program knows best what a signal ends.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
        SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");  // Without a driver, GLX would end the program with no word.
        if (DesktopHasNoDisplay() || SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) ThrowNoWindow("display");

        // Without a display SDL falls back on drivers whose windows nobody can see.
        const std::string_view driver = SDL_GetCurrentVideoDriver();
        if (driver == "offscreen" || driver == "dummy") {
            SDL_QuitSubSystem(SDL_INIT_VIDEO);
            ThrowNoWindow("display");
        }
        if (HasUnusualColours()) {  // EGL gets them wrong. SDL chooses as it begins.
            SDL_QuitSubSystem(SDL_INIT_VIDEO);
            SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "0");
            if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) ThrowNoWindow("display");
        }
    }
    SdlVideo(const SdlVideo&) = delete;
    ~SdlVideo() { SDL_QuitSubSystem(SDL_INIT_VIDEO); }
};

/// Where a window of the screen's size opens, or a smaller one of that shape when the desktop has no room for it and
/// its title bar.
SDL_Rect PlaceOnDesktop() {
    constexpr float partForWindow = 0.94f;
    SDL_Rect place{SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, Screen::Width(), Screen::Height()};
    SDL_Rect desktop;
    if (SDL_GetDisplayUsableBounds(0, &desktop) != 0) return place;

    const Vector2 room = Vector2(desktop.w, desktop.h) * partForWindow / Screen::Size();
    const float scale = std::min(room.x, room.y);
    if (scale >= 1) return place;

    const int width = static_cast<int>(scale * Screen::Size().x);
    const int height = static_cast<int>(scale * Screen::Size().y);
    return {desktop.x + (desktop.w - width) / 2, desktop.y + (desktop.h - height) / 2, width, height};
}

class SdlWindow : public GlContext {
public:
    explicit SdlWindow(const std::string& title) {
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        for (const auto channel : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE})
            SDL_GL_SetAttribute(channel, 8);
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);

        const SDL_Rect place = PlaceOnDesktop();
        _window.reset(SDL_CreateWindow(title.c_str(), place.x, place.y, place.w, place.h,
                                       SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI));
        if (_window) _context.reset(SDL_GL_CreateContext(Handle()));
        if (!_context) ThrowNoWindow("OpenGL ES 3.0");

        SDL_SetWindowMinimumSize(Handle(), SmallestWindowSide, SmallestWindowSide);
        SDL_GL_SetSwapInterval(1);
    }

    SDL_Window* Handle() const { return _window.get(); }

private:
    SdlVideo _video;
    std::unique_ptr<SDL_Window, void (*)(SDL_Window*)> _window{nullptr, SDL_DestroyWindow};
    std::unique_ptr<void, void (*)(SDL_GLContext)> _context{nullptr, SDL_GL_DeleteContext};
};

class WindowSystem : public FrameSystem {
public:
    WindowSystem() : FrameSystem({FramePhase::Window}) {}

    void FollowSize() const {
        int width = 0;
        int height = 0;
        SDL_GL_GetDrawableSize(Opened->Handle(), &width, &height);
        if (width != Screen::Width() || height != Screen::Height()) Screen::Resize(width, height);
    }

    /// Gives the window the proportions that the screen has been turned to.
    void FollowTurn() const {
        const Vector2 size = SizeOnDesktop();
        SDL_SetWindowSize(Opened->Handle(), static_cast<int>(size.y), static_cast<int>(size.x));
    }

    std::shared_ptr<SdlWindow> Opened;
    bool IsPresenting = false;

private:
    void Run(FramePhase) override {
        if (!Opened) return;

        if (Input::IsTextWanted() != static_cast<bool>(SDL_IsTextInputActive())) {
            Input::IsTextWanted() ? SDL_StartTextInput() : SDL_StopTextInput();
        }
        for (SDL_Event event; SDL_PollEvent(&event);) Handle(event);
    }

    void Handle(const SDL_Event& event) const {
        switch (event.type) {
            case SDL_QUIT: return Application::Quit();
            case SDL_APP_WILLENTERBACKGROUND: return Application::SetPaused(true);
            case SDL_APP_DIDENTERFOREGROUND: return Application::SetPaused(false);
            case SDL_WINDOWEVENT: return Handle(event.window);
            default: return PostSdlInput(event, SizeOnDesktop());
        }
    }

    void Handle(const SDL_WindowEvent& event) const {
        switch (event.event) {
            case SDL_WINDOWEVENT_SIZE_CHANGED: return FollowSize();
            case SDL_WINDOWEVENT_MINIMIZED: return Application::SetPaused(true);
            case SDL_WINDOWEVENT_MAXIMIZED:
            case SDL_WINDOWEVENT_RESTORED: return Application::SetPaused(false);
            case SDL_WINDOWEVENT_FOCUS_GAINED: return Application::SetFocused(true);
            case SDL_WINDOWEVENT_FOCUS_LOST: Input::PostReleaseAll(); return Application::SetFocused(false);
            default: return;
        }
    }

    Vector2 SizeOnDesktop() const {
        int width = 0;
        int height = 0;
        SDL_GetWindowSize(Opened->Handle(), &width, &height);
        return {width, height};
    }
};

const std::shared_ptr<SdlWindow>& OpenedWindow() {
    return Global<WindowSystem>().Opened;
}

}  // namespace

void Window::Open(const std::string& title) {
    if (IsOpen()) throw InvalidOperationError("The window is already open");

    auto& system = Global<WindowSystem>();
    system.Opened = std::make_shared<SdlWindow>(title);
    system.FollowSize();
    Screen::OnTurned() += [&system] { system.FollowTurn(); };
}

void Window::SetIcon(int side, std::span<const std::uint8_t> pixels) {
    const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> icon(
        SDL_CreateRGBSurfaceWithFormat(0, side, side, 32, SDL_PIXELFORMAT_RGBA32), SDL_FreeSurface);
    if (!icon) return;

    const auto row = pixels.size() / side;
    for (int y = 0; y < side; ++y)
        std::ranges::copy(pixels.subspan((side - 1 - y) * row, row),
                          static_cast<std::uint8_t*>(icon->pixels) + y * icon->pitch);
    SDL_SetWindowIcon(OpenedWindow()->Handle(), icon.get());
}

void Window::TellOfFailure(const std::string& title, const std::string& reason) {
    if (!DesktopHasNoDisplay()) SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), reason.c_str(), nullptr);
}

bool Window::IsOpen() {
    return OpenedWindow() != nullptr;
}

bool Window::IsShown() {
    return IsOpen() && (SDL_GetWindowFlags(OpenedWindow()->Handle()) & SDL_WINDOW_MINIMIZED) == 0;
}

void Window::AwaitEvent() {
    // SDL does not wake up when a signal asks the program to quit, so look now and then.
    constexpr int milliseconds = 100;
    while (IsOpen() && !Application::IsQuitting() && SDL_WaitEventTimeout(nullptr, milliseconds) == 0) {
    }
}

int Window::RefreshRate() {
    SDL_DisplayMode mode{};
    if (IsOpen()) SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(OpenedWindow()->Handle()), &mode);
    return mode.refresh_rate > 0 ? mode.refresh_rate : UsualRefreshRate;
}

std::shared_ptr<GlContext> Window::Context() {
    return OpenedWindow();
}

void Window::BeginPresenting() {
    Global<WindowSystem>().IsPresenting = true;
}

void Window::FinishPresenting() {
    if (!IsOpen() || !std::exchange(Global<WindowSystem>().IsPresenting, false)) return;
    SDL_GL_SwapWindow(OpenedWindow()->Handle());
}

}  // namespace engine
