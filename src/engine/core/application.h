#pragma once

#include "engine/core/event.h"

/// The program as the operating system sees it. Components hear of the same things through `WhenPaused`, `WhenFocused`
/// and `WhenQuit`, before the listeners here do.
namespace engine::Application {

/// The window, or a test, reports these. Only a change raises the event.
void SetPaused(bool paused);
void SetFocused(bool focused);
bool IsPaused();
bool IsFocused();

/// Asks the engine to stop after this frame. A signal handler may call it.
void Quit();
bool IsQuitting();

Event<bool>& OnPause();
Event<bool>& OnFocus();
/// Raised once while the engine shuts down, after the scenes have gone: the last moment to save.
Event<>& OnQuit();

}  // namespace engine::Application
