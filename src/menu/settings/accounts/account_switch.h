#pragma once

#include "engine/core/string.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// Goes on as another account that this device may play: the game forgets all that belongs to the present one, and the
/// menu starts anew. Without the server's consent nothing changes, and the player is told.
Task<> SwitchToAccount(String accountId);

/// Goes on with a new account. The present one stays on the device as it is.
Task<> BeginNewAccount();

}  // namespace menu
