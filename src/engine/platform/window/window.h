#pragma once

#include <memory>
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
/// Open, and not minimised.
bool IsShown();
/// Rests until there is something for the next frame to take, or the program quits.
void AwaitEvent();
std::shared_ptr<GlContext> Context();
/// Has `FinishPresenting` show what has been drawn into framebuffer 0. Only that waits until its pixels are filled.
void BeginPresenting();
void FinishPresenting();

}  // namespace engine::Window
