#include "engine/platform/window/sdl_input.h"

#include <utility>

#include <SDL.h>

#include "engine/platform/input.h"
#include "engine/platform/screen.h"

namespace engine {

namespace {

constexpr std::pair<SDL_Keycode, Key> NamedKeys[]{
    {SDLK_ESCAPE, Key::Escape},       {SDLK_AC_BACK, Key::Escape},
    {SDLK_RETURN, Key::Return},       {SDLK_KP_ENTER, Key::Return},
    {SDLK_SPACE, Key::Space},         {SDLK_TAB, Key::Tab},
    {SDLK_BACKSPACE, Key::Backspace}, {SDLK_DELETE, Key::Delete},
    {SDLK_HOME, Key::Home},           {SDLK_END, Key::End},
    {SDLK_PAGEUP, Key::PageUp},       {SDLK_PAGEDOWN, Key::PageDown},
    {SDLK_LEFT, Key::LeftArrow},      {SDLK_RIGHT, Key::RightArrow},
    {SDLK_UP, Key::UpArrow},          {SDLK_DOWN, Key::DownArrow},
    {SDLK_LSHIFT, Key::LeftShift},    {SDLK_RSHIFT, Key::RightShift},
    {SDLK_LCTRL, Key::LeftControl},   {SDLK_RCTRL, Key::RightControl},
    {SDLK_LALT, Key::LeftAlt},        {SDLK_RALT, Key::RightAlt},
};

Key KeyOf(SDL_Keycode code) {
    const auto after = [code](SDL_Keycode firstCode, Key first) {
        return static_cast<Key>(static_cast<int>(first) + code - firstCode);
    };
    if (code >= SDLK_a && code <= SDLK_z) return after(SDLK_a, Key::A);
    if (code >= SDLK_0 && code <= SDLK_9) return after(SDLK_0, Key::Digit0);
    if (code >= SDLK_F1 && code <= SDLK_F12) return after(SDLK_F1, Key::F1);
    for (const auto& [namedCode, key] : NamedKeys) {
        if (code == namedCode) return key;
    }
    return Key::None;
}

/// From a fraction of the window, measured from its top left.
Vector2 ScreenPointAt(Vector2 fraction) {
    return Vector2(fraction.x, 1 - fraction.y) * Screen::Size();
}

void PostFinger(const SDL_TouchFingerEvent& finger, void (*post)(Vector2, int)) {
    // Pointer 0 is the mouse.
    post(ScreenPointAt({finger.x, finger.y}), 1 + static_cast<int>(finger.fingerId & 0xFFFFFF));
}

void PostKey(const SDL_KeyboardEvent& event, void (*post)(Key)) {
    if (const Key key = KeyOf(event.keysym.sym); key != Key::None) post(key);
}

}  // namespace

void PostSdlInput(const SDL_Event& event, Vector2 windowSize) {
    const auto mouseAt = [windowSize](int x, int y) { return ScreenPointAt((Vector2(x, y) + 0.5f) / windowSize); };

    switch (event.type) {
        case SDL_MOUSEMOTION: return Input::PostPointerMove(mouseAt(event.motion.x, event.motion.y));
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT) Input::PostPointerDown(mouseAt(event.button.x, event.button.y));
            return;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) Input::PostPointerUp(mouseAt(event.button.x, event.button.y));
            return;
        case SDL_MOUSEWHEEL:
            return Input::PostScroll(mouseAt(event.wheel.mouseX, event.wheel.mouseY),
                                     {event.wheel.preciseX, event.wheel.preciseY});
        case SDL_FINGERDOWN: return PostFinger(event.tfinger, Input::PostPointerDown);
        case SDL_FINGERMOTION: return PostFinger(event.tfinger, Input::PostPointerMove);
        case SDL_FINGERUP: return PostFinger(event.tfinger, Input::PostPointerUp);
        case SDL_KEYDOWN: return PostKey(event.key, Input::PostKeyDown);
        case SDL_KEYUP: return PostKey(event.key, Input::PostKeyUp);
        case SDL_TEXTINPUT: return Input::PostText(event.text.text);
        default: return;
    }
}

}  // namespace engine
