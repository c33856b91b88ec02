#pragma once

#include "engine/core/described.h"
#include "engine/core/event.h"

namespace engine {

enum class ScreenOrientation { Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight };
DESCRIBED_ENUM(ScreenOrientation);

constexpr bool IsPortrait(ScreenOrientation orientation) {
    return orientation == ScreenOrientation::Portrait || orientation == ScreenOrientation::PortraitUpsideDown;
}

/// Which way the screen is held. On a desktop, turning it swaps the width and height of the window.
namespace Screen {

/// Portrait until someone asks for another.
ScreenOrientation Orientation();
/// Takes effect at the start of the next frame; until then the old one is still reported.
void RequestOrientation(ScreenOrientation orientation);

/// Raised after the screen has turned and its size has changed, for the window to follow.
Event<>& OnTurned();

}  // namespace Screen
}  // namespace engine
