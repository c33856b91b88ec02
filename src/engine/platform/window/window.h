#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>

#include "engine/platform/window/gl_context.h"

/// The game's one window. While it is open each frame takes its events and draws into it, and `Screen` follows its
/// size. It closes when the engine shuts down.
namespace engine::Window {

bool IsOpen();

/// Of the display that the window is on; 60 when that is not known.
int RefreshRate();

// For the renderer; a program calls `Graphics::OpenWindow`.

/// Opens it at the size of `Screen`. Throws `GraphicsUnavailableError`, with a line that is meant for the player.
void Open(const std::string& title);
/// Shows why the program can't go on in a small window of the desktop's own, and waits until it is closed. Without a
/// desktop it does nothing.
void TellOfFailure(const std::string& title, const std::string& reason);
/// The one in its title bar: a square of RGBA pixels, bottom row first.
void SetIcon(int side, std::span<const std::uint8_t> pixels);
/// Open, and not minimised.
bool IsShown();
/// Rests until there is something for the next frame to take, or the program quits.
void AwaitEvent();
std::shared_ptr<GlContext> Context();
/// Has `FinishPresenting` show what has been drawn into framebuffer 0. Only that waits until its pixels are filled.
void BeginPresenting();
void FinishPresenting();

}  // namespace engine::Window
