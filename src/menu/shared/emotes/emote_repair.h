#pragma once

#include "engine/tasks/task.h"
#include "menu/layer.h"

/// A player always has the four emotes of a new account, and four in the quick chat. These give back what is missing.
namespace menu::EmoteRepair {

Task<> RepairOwned();
Task<> RepairEquipped();

}  // namespace menu::EmoteRepair
