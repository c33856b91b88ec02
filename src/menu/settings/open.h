#pragma once

#include "engine/core/handler.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

Task<> ShowSettingLayer(Action<> onDone = {});
/// Lets the player choose among the device's accounts, and then starts the menu anew.
Task<> ShowSelectAccountLayer(Action<> onDone = {});

struct RatingUsLayerData {
    Action<> OnClose;
};

/// Whether a rating is due, which it is at every fifth level. That counts as asked.
bool IsShowRating();
/// Puts the next request off by some levels. -1 is never again.
void SaveRateBhId(int value);
// The campaign's own test for it counts stages.
/// Whether so many stages on the last map are those after which the game asks.
bool ConstansMapIndexShowRating(int value);
/// The same for all stages, or for what the game asked at last.
bool ConstansRateBattleIndex(int value);
/// Asks the player to rate the game. `OnClose` runs at once if there is no such screen.
Task<> ShowRatingUsLayer(RatingUsLayerData data, Action<> onDone = {});

}  // namespace menu
