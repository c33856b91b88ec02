#pragma once

#include "data/records/matchmaking/lobby.h"
#include "ui/layer.h"

namespace ui {

/// Says in a toast why a request about a room has failed.
void ShowPopupLobbyFeedBack(LobbyResponseState failedCode);
/// No room is open that the player could join.
void ShowPopupNoRoom();

}  // namespace ui
