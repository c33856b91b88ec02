#pragma once

#include "engine/core/handler.h"
#include "engine/core/shared.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"
#include "services/events/slots.h"
#include "services/multiplayer/pvp_enums.h"

namespace data {
class Lobby;
}

namespace menu {

struct ListButtonData;
struct PopupLobbyRoomActionData;

/// The PvP menu on one of its tabs. The matchmaking server has to be reached first. Without `active` it comes into view
/// without its show events, for a screen that is going to cover it.
Task<> ShowPVPMenuLayer(PVPSection section, Action<> onDone = {}, bool active = true);

/// Lets a developer choose the matchmaking server. The tools fill it.
inline constexpr Provider<> ShowPopupChangePvPServer;

// Ranked races.

/// Looks for opponents on the map that the player has chosen.
void ShowFindMatchLayer(Action<> onDone = {});
/// The map of the ranked search, in a popup of its own.
Task<> ShowPopupSettingRankRoom(Shared<Lobby> lobbyRoomData, Action<> onDone = {});

// Custom rooms.

/// The room that the player is in. The first form makes it the current one.
Task<> ShowLobbyRoomLayer(Shared<Lobby> lobby, Action<> onDone = {});
Task<> ShowLobbyRoomLayer(Action<> onDone = {});
/// What a room's owner may change.
Task<> ShowPopupSettingLobbyRoom(Shared<Lobby> lobbyRoomData, Action<> onDone = {});
/// What can be done about a member of the room.
Task<> ShowPopupLobbyRoomAction(PopupLobbyRoomActionData data, Action<> onDone = {});
/// Whom to invite into the room.
Task<> ShowPopupLobbyInvite(Action<> onDone = {});
/// What a room's owner can do about somebody who has written in its chat.
Task<> ShowPopupMultiPlayChatAction(ListButtonData data, Action<> onDone = {});

}  // namespace menu
