#pragma once

#include "data/records/lobby/lobby_room.h"
#include "data/records/matchmaking/match_settings.h"
#include "standin/layer.h"

/// The maps and races of online play, as the design opens them one by one.
namespace standin::RaceChoice {

/// Whether a player with so many online races may choose it. -1 stands for any map, or any race of the map.
bool IsOpen(int mapId, int raceId, int finishedRaces);
/// Whether a room may have these settings.
bool AreOffered(const LobbySettingData& settings, int finishedRaces);

/// The same settings with a map, a race and a layout, drawn where they were left open. Throws when none is open.
Shared<LobbySettingData> Settle(const LobbySettingData& settings, int finishedRaces);

}  // namespace standin::RaceChoice
