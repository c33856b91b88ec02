#pragma once

#include "data/records/matchmaking/match_settings.h"
#include "engine/tasks/task.h"
#include "multiplayer/layer.h"
#include "services/race/race_parameters.h"

namespace multiplayer::PlayPvPRoomListener {

/// Leads the player from the current room into its race: completes the race's parameters, which know the match by then,
/// and loads its scenes behind the loading screen.
Task<> OnPlayLobbyRoom(RaceParameters race, Shared<LobbySettingData> settingData);

}  // namespace multiplayer::PlayPvPRoomListener
