#pragma once

#include "data/records/player/player_data.h"
#include "data/records/showroom/showroom_data.h"
#include "engine/core/handler.h"
#include "engine/core/string.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace data {
struct CarDetailData;
}

namespace menu {

/// A showroom and its owner.
struct ShowRoomPanelLoadData {
    Shared<data::ShowRoomData> ShowRoomData;
    Shared<data::PlayerData> PlayerData;
};

/// What the showroom's screen is opened with.
struct ShowroomLayerData {
    bool IsShowLoading = false;
    String ShowRoomId;
};

/// Tells a player in the showroom how much of its money they have, and how much they need.
void OfferShowRoomMoney(std::int64_t balance, std::int64_t required);

/// Takes the player into their own showroom. What it needs is downloaded first.
void GoToOwnShowRoom();
/// The same for another player's.
void GoToShowRoom(String accountId);

/// A car of the showroom in view, as its owner drives it.
Task<> ShowShowRoomCarProfileLayer(Shared<CarDetailData> carDetailData, Action<> onDone = {});
/// What there is to know about a showroom, in the way in which the screen is held.
Task<> ShowShowRoomProfileLayer(ShowRoomPanelLoadData showRoomData, Action<> onDone = {});

/// The entry that stands for the showroom on the stack of its own scenes.
Task<> ShowShowroomLayer(ShowroomLayerData data = {}, Action<> onDone = {});

}  // namespace menu

namespace menu::ShowRoomUtilities {

/// Takes the player from the menu into the showroom of that account. False, after a word about the connection, when the
/// showroom could not be had.
Task<bool> OnGotoShowRoom(String showRoomId, bool gotoMyShowRoom);

}  // namespace menu::ShowRoomUtilities
