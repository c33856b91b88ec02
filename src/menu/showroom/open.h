#pragma once

#include "data/records/player/player_data.h"
#include "data/records/showroom/showroom_data.h"
#include "engine/core/string.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"
#include "services/events/slots.h"

/// The showroom provides this.
namespace menu::ShowRoomUtilities {

/// Takes the player from the menu into the showroom of that id, which for the player's own is the account's.
inline constexpr Provider<Task<bool>(String showRoomId, bool gotoMyShowRoom)> OnGotoShowRoom;

}  // namespace menu::ShowRoomUtilities

namespace menu {

/// A showroom and its owner.
struct ShowRoomPanelLoadData {
    Shared<data::ShowRoomData> ShowRoomData;
    Shared<data::PlayerData> PlayerData;
};

/// Takes the player into their own showroom. What it needs is downloaded first.
void GoToOwnShowRoom();

}  // namespace menu
