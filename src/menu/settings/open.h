#pragma once

#include "engine/core/handler.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

Task<> ShowSettingLayer(Action<> onDone = {});

struct RatingUsLayerData {
    Action<> OnClose;
};

/// Asks the player to rate the game. `OnClose` runs at once if there is no such screen.
Task<> ShowRatingUsLayer(RatingUsLayerData data, Action<> onDone = {});

}  // namespace menu
