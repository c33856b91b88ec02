#pragma once

#include "engine/core/handler.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// Where players trade cars and accessories.
Task<> ShowMarketLayer(Action<> onDone = {});

}  // namespace menu
