#pragma once

#include "engine/core/global.h"
#include "menu/layer.h"
#include "services/events/menu_enums.h"
#include "ui/layers/layer_type.h"

namespace menu {

/// How the car screen was opened and what it shows, for the views that work on its car. The bottom bar sets the first
/// as it opens a section; only `UpgradeCarLayer` changes the rest.
struct CarScreenState {
    static CarScreenState& Current() { return Global<CarScreenState>(); }

    LayerType LayerOpen = LayerType::None;  ///< `GarageLayer`, `MainMenuLayer` for a race's preparation, or another.
    AccessoryViewState CurrentViewState = AccessoryViewState::CombatPower;
};

}  // namespace menu
