#pragma once

#include <string>

#include "data/records/enums/progression_enums.h"
#include "engine/core/shared.h"
#include "race/layer.h"

namespace data {
struct RaceLevel;
}

/// Questions about the race that is being played.
namespace race::RaceLevelUtilities {

/// Absent in online races and in the tutorial.
Shared<RaceLevel> CurrentRaceLevel();
CampaignModeType CurrentCampaignModeType();
int GetLatestNonlinearMap();
DifficultType GetNonLinearDifficulty();

/// The match's id online, and otherwise a new one.
std::string GenerateNewRaceSessionID();
const std::string& CurrentRaceSessionID();
std::string CurrentTriggerStartRaceSessionID();
void LogRaceProgressEvent(std::string_view playId, int timePlayed, int progress);

/// How many places count as a win.
int GetWinningPositionsRequirement(ModePlay mode);
int GetNumberOfCarsEliminatedPerRound(ModePlay mode);
// Seconds that a time gate and a clock item add.
int GetGateBonusTime(int checkPointIndex);
int GetTimeBonusTime();

}  // namespace race::RaceLevelUtilities
