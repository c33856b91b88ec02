#pragma once

#include "engine/core/handler.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"
#include "services/events/menu_enums.h"
#include "ui/layers/play_match_layer_data.h"

namespace menu {

struct UpgradeCarLayerData {
    String CarInstanceId{};
    GarageTurningTab Tab{};
    String ItemInstanceId{};  ///< The accessory to begin with, on a slot's tab.
    bool IsShowGuide = true;
};

/// One of the player's cars, to upgrade and to fit out, over the bar that leads on or back.
Task<> ShowUpgradeCarLayer(UpgradeCarLayerData car, PlayMatchLayerData back, Action<> onDone = {});

}  // namespace menu
