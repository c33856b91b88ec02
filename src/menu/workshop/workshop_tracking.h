#pragma once

#include <string_view>

#include "engine/text/format.h"
#include "menu/layer.h"

namespace menu::WorkShopUtility {

/// Logs what the player does in the workshop.
void TrackingWSEvent(std::string_view value);

/// The same with an accessory's design in place of "{0}".
inline void TrackingWSEvent(std::string_view pattern, int itemId) {
    TrackingWSEvent(Format(pattern, itemId));
}

}  // namespace menu::WorkShopUtility
