#pragma once

#include <vector>

#include "app/layer.h"
#include "engine/gui/controls/control.h"
#include "engine/math/vector.h"

namespace driver {

using namespace app;

/// All that show something which takes presses, also those that are off or covered.
std::vector<Weak<Control>> ControlsInView();

struct ControlInReach {
    Weak<engine::Control> Control;
    Vector2 Place;  ///< Where a press reaches it, in pixels.
};
/// Those that are on, and not covered.
std::vector<ControlInReach> ControlsInReach();

}  // namespace driver
