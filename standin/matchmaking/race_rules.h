#pragma once

#include "data/records/match/start_up.h"
#include "data/records/matchmaking/lobby.h"
#include "standin/layer.h"

namespace standin {

/// What a match server needs to judge that race of the room's. Absent for a track whose measures nobody knows.
Shared<StartUp::RaceRules> RulesOf(const LobbySettingData& race, const Lobby& room);

}  // namespace standin
