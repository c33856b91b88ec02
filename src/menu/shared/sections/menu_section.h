#pragma once

#include "engine/core/global.h"
#include "menu/layer.h"
#include "ui/layers/layer_type.h"

namespace menu {

/// Where the player has entered the garage and the car screen from. Their analytics go by it.
struct MenuSection {
    static MenuSection& Current() { return Global<MenuSection>(); }

    LayerType LayerOpen = LayerType::None;
};

}  // namespace menu
