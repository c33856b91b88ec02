#pragma once

#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// Opens the screen that `MenuEntry` names. False when the loading screen has to stay for now.
Task<bool> ShowLayerDefaultOverride();

/// The running number, from 1, of the stage after the last that has progress.
int GetCurrentStage();

}  // namespace menu
