#pragma once

#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// Settles which of the device's accounts is played, unless one is stored already. True when the select-account screen
/// has taken over.
Task<bool> ChooseAccount();

}  // namespace menu
