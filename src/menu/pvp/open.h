#pragma once

#include "engine/core/handler.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// Where ranked play looks for opponents.
Task<> ShowFindMatchLayer(Action<> onDone = {});

}  // namespace menu
