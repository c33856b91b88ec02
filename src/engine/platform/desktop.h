#pragma once

#include <string>
#include <string_view>

#include "engine/core/event.h"

/// What the game shares with other programs. Headless, none of it leaves the process.
namespace engine::Desktop {

std::string ClipboardText();
void SetClipboardText(std::string_view text);

/// Hands an http, https, mailto or market link to the program that the user has for it. Anything else is refused with a
/// warning, because links come from servers and could name a file to run. Returns whether it was handed over.
bool OpenUrl(std::string_view url);
/// Raised for each link that was handed over.
Event<std::string>& OnUrlOpened();

/// While on, the display does not go to sleep.
void KeepScreenAwake(bool awake);
bool IsScreenKeptAwake();

}  // namespace engine::Desktop
