#pragma once

#include "engine/core/global.h"
#include "menu/layer.h"
#include "services/events/menu_enums.h"
#include "ui/layers/layer_type.h"

namespace menu {

/// What the car screen shows, for the views that work on its car. Only `UpgradeCarLayer` changes it.
struct CarScreenState {
    static CarScreenState& Current() { return Global<CarScreenState>(); }

    AccessoryViewState CurrentViewState = AccessoryViewState::CombatPower;
};

}  // namespace menu
