#pragma once

#include "engine/core/handler.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// The levels that the player's experience has earned.
Task<> ShowPopupLevelUp(Action<> onDone = {});
Task<> ShowDailyGiftLayer(Action<> onDone = {});
/// The daily and weekly quests.
Task<> ShowDailyMissionLayer(Action<> onDone = {});
/// The collection of cars and accessories.
Task<> ShowGalleryLayer(Action<> onDone = {});

}  // namespace menu
