#pragma once

#include "app/layer.h"
#include "engine/tasks/task.h"

namespace app {

/// Readies what a race needs without the start-up screen: the design configuration that came with the game, and the
/// player on this device, who is made if there is none. What is loaded already stays.
Task<> LoadLocalGame();

/// Does that, selects a stage of the normal campaign and starts its race. Both count from 0. Fails with `RangeError`
/// when there is no such stage.
Task<> StartCampaignStage(int map, int level);

}  // namespace app
