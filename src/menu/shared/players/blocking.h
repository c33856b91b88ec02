#pragma once

#include "engine/core/handler.h"
#include "engine/core/string.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

namespace FriendHelper {

/// Whether either of the two blocks the other.
Task<bool> IsBlockedOrBlockingAsync(String friendId);

}  // namespace FriendHelper

// Each asks whether the player is sure, and then says how it went. `onDone` runs only after a change.

void AskToBlock(String accountId, Action<> onDone = {});
void AskToUnblock(String accountId, Action<> onDone = {});

}  // namespace menu
