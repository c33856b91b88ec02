#pragma once

#include "data/records/matchmaking/match_settings.h"
#include "engine/tasks/task.h"
#include "multiplayer/layer.h"

namespace multiplayer::PlayPvPRoomListener {

/// Leads the player from the current room into its race: writes the race's parameters, and loads its scenes behind the
/// loading screen. `ipAddress` and `port` are the match server's.
Task<> OnPlayLobbyRoom(String ipAddress, int port, Shared<LobbySettingData> settingData);

}  // namespace multiplayer::PlayPvPRoomListener
