#pragma once

#include "app/layer.h"
#include "engine/tasks/task.h"

namespace app {

/// Readies what a race needs without the start-up screen: the design configuration that came with the game, and the
/// player on this device, who is made if there is none. What is loaded already stays.
Task<> LoadLocalGame();

/// Makes a stage of the normal campaign the race that is prepared next. Both count from 0. Throws `RangeError` when
/// there is no such stage.
void SelectCampaignStage(int map, int level);

/// Does both, and starts the race without a loading screen.
Task<> StartCampaignStage(int map, int level);

}  // namespace app
