#pragma once

#include "engine/core/handler.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

Task<> ShowFriendLayer(Action<> onDone = {});
Task<> ShowMailBoxLayer(Action<> onDone = {});

}  // namespace menu
