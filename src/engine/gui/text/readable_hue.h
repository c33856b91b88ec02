#pragma once

#include "engine/math/color.h"

namespace engine {

/// What a text shows for a colour. Lighter hues stand in for pure red, green and yellow, which are hard to read on a
/// dark panel. Colours close to those follow them, so that a fade has no step.
Color ReadableHue(Color color);

}  // namespace engine
