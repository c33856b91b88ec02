#pragma once

#include "engine/math/vector.h"

union SDL_Event;

namespace engine {

/// Posts a mouse, finger, key or text event to `Input`, and ignores any other. `windowSize` is in the desktop's units,
/// which on a dense display are larger than pixels.
void PostSdlInput(const SDL_Event& event, Vector2 windowSize);

}  // namespace engine
