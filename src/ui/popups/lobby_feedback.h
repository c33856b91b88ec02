#pragma once

#include "data/records/matchmaking/lobby.h"
#include "ui/layer.h"

// The toasts that tell why the player could not get into a room.
namespace ui {

/// A state that names no reason is told as a room that was not found.
void ShowPopupLobbyFeedBack(LobbyResponseState failedCode);
void ShowPopupNoRoom();

}  // namespace ui
