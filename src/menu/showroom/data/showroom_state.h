#pragma once

#include "data/records/player/player_data.h"
#include "data/records/showroom/showroom_data.h"
#include "menu/layer.h"

/// Which showroom is in view. A showroom has no id but its owner's account id.
namespace menu::ShowRoomUtilities {

struct State {
    bool IsInShowRoom = false;   ///< From the start of its loading until leaving begins.
    bool GoToMyShowRoom = true;  ///< It was entered through the player's own, so the way out leads there first.
    Shared<ShowRoomData> CurrentShowRoomData;  ///< The one in view, or the one that loads next.
    Shared<PlayerData> OtherPlayerData;        ///< Its owner, when they have been fetched with it.
};
State& Current();

/// Empty before the account is known.
String MineShowRoomID();
/// Empty while none has been shown.
String CurrentShowRoomID();
bool IsMineShowRoom();

}  // namespace menu::ShowRoomUtilities
