#pragma once

#include <span>
#include <string>

#include "engine/math/vector.h"
#include "engine/platform/key.h"

// Positions are in pixels from the bottom left. The mouse is a finger while its left button is held.

namespace engine {

/// A finger that is on the screen, or that left it in this frame. A quick tap begins and ends in one frame.
struct Pointer {
    int Id = 0;
    Vector2 Position;
    Vector2 Delta;  ///< The movement in this frame.
    bool Began = false;
    bool Ended = false;
    bool Cancelled = false;  ///< It ended because the system took it away, so it is no click.

    bool Moved() const { return Delta != Vector2(); }
};

struct InputEvent {
    enum class Type {
        PointerDown,
        PointerMove,  ///< Also comes from a mouse that is not held.
        PointerUp,
        PointerCancel,
        Scroll,
        KeyDown,  ///< Comes again while a held key repeats.
        KeyUp,
        Text,
    };

    Type Kind = Type::PointerMove;
    int PointerId = 0;
    Vector2 Position;
    Vector2 Delta;  ///< Pixels for a pointer; notches for `Scroll`, with y positive away from the player.
    Key Code = Key::None;
    std::string Text;
};

/// What the player does. The state changes only at the start of a frame.
namespace Input {

/// In the order in which they came down.
std::span<const Pointer> Pointers();
inline int PointerCount() {
    return static_cast<int>(Pointers().size());
}

/// Whether the first finger came down in this frame.
bool PointerWentDown();
/// Whether any finger is on the screen.
bool IsPointerHeld();
/// Whether the last finger left in this frame.
bool PointerWentUp();
/// Where the first finger is; without one, where a finger or the mouse last was.
Vector2 PointerPosition();
/// The notches that the mouse wheel turned in this frame.
Vector2 ScrollDelta();

bool KeyWentDown(Key key);
bool IsKeyHeld(Key key);
bool KeyWentUp(Key key);
inline bool BackWasPressed() {
    return KeyWentDown(Key::Escape);
}
/// The UTF-8 text that was typed in this frame.
const std::string& TypedText();

/// This frame's events in order, for the GUI. Each pointer's down is followed by exactly one up or cancel.
std::span<const InputEvent> Events();

/// Set by an input field while it is edited; the window then shows the on-screen keyboard, if there is one.
void SetTextWanted(bool wanted);
bool IsTextWanted();

// For the window, the driver and tests. What is posted takes effect at the start of the next frame.

void PostPointerDown(Vector2 position, int pointerId = 0);
void PostPointerMove(Vector2 position, int pointerId = 0);
void PostPointerUp(Vector2 position, int pointerId = 0);
void PostScroll(Vector2 position, Vector2 notches);
void PostKeyDown(Key key);
void PostKeyUp(Key key);
void PostText(std::string text);
/// Cancels every pointer and lifts every key, as when the window loses the focus.
void PostReleaseAll();

}  // namespace Input

}  // namespace engine
