#pragma once

#include "engine/core/handler.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// The campaign map.
Task<> ShowCampaignHorizontalLayer(Action<> onDone = {});

/// The list of maps, by chapter.
Task<> ShowSelectMapLayer(Action<> onDone = {});

/// What refills the race energy.
Task<> ShowEnergyLayer(Action<> onDone = {});

}  // namespace menu
