#pragma once

#include "engine/tasks/task.h"
#include "menu/showroom/open.h"

namespace menu {

/// Takes the player from the showroom in view into that one, behind the loading screen.
Task<> VisitShowRoom(ShowRoomPanelLoadData showRoom);

/// The same for a player in a list. False, with the player where they were, when their showroom cannot be had.
Task<bool> VisitShowRoomOf(String accountId);

/// Fetches that player's showroom, and shows what there is to know about it.
Task<> LookUpShowRoomOf(String accountId);

}  // namespace menu
