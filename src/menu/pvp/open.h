#pragma once

#include "engine/core/handler.h"
#include "engine/core/shared.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace data {
class Lobby;
}

namespace menu {

struct ListButtonData;
struct PopupLobbyRoomActionData;

/// Where ranked play looks for opponents.
Task<> ShowFindMatchLayer(Action<> onDone = {});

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
