#pragma once

#include "engine/core/handler.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// The home screen.
Task<> ShowMainPvpLayer(Action<> onDone = {});

/// Lets the player choose the game's language.
Task<> ShowLanguagePanel(Action<> onDone = {});

}  // namespace menu
