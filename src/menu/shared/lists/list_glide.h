#pragma once

#include "engine/animation/ease.h"
#include "engine/gui/controls/recycling_list.h"
#include "menu/layer.h"

namespace menu {

/// Where a list stops, as a place in its viewport.
enum class Alignment { Upper, Middle, Lower };

/// From 0 at the start of the viewport to 1 at its end.
float GetAlignment(Alignment alignment);

/// Scrolls a vertical list to one of its items.
void GlideTo(Weak<RecyclingList> list, int index, float duration, Ease easing, Alignment alignment);

}  // namespace menu
