#pragma once

#include "engine/core/handler.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// Lets the player choose the game's language.
Task<> ShowLanguagePanel(Action<> onDone = {});

}  // namespace menu
