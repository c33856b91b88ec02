/*
 * Answers questions about the current race by reading `GameStatic` afresh at each call, so the
 * answers change as soon as another race is chosen. The session id is the only state kept here.
 * `GenerateNewRaceSessionID` has to run before `CurrentRaceSessionID` can return the id of a new
 * race.
 */
#include "race/session/race_level_utilities.h"

#include "data/records/race/mode_configs.h"
#include "data/records/race/race_level.h"
#include "data/rules/race/race_rewards.h"
#include "engine/core/global.h"
#include "engine/platform/uuid.h"
#include "race/blackboard/game_world.h"
#include "services/analytics/tracking.h"
#include "services/race/game_static.h"
#include "services/user/user_data.h"

namespace race::RaceLevelUtilities {
namespace {

struct RaceSession {
    std::string Id;
};

}  // namespace

Shared<RaceLevel> CurrentRaceLevel() {
    return GameStatic::Race().RaceLevel;
}

CampaignModeType CurrentCampaignModeType() {
    return GameStatic::Stage().Mode;
}

int GetLatestNonlinearMap() {
    return GameStatic::Stage().Map;
}

DifficultType GetNonLinearDifficulty() {
    // Meant for a nonlinear stage, whose `Level` holds the difficulty.
    return static_cast<DifficultType>(GameStatic::Stage().Level);
}

std::string GenerateNewRaceSessionID() {
    auto& id = Global<RaceSession>().Id;
    // Locally, each call makes another id, so a second call within one race would split its
    // reports between two ids.
    id = GameStatic::Network() == GameMode::PvP ? GameStatic::Race().PvPPlayId.Str() : Uuid::New();
    UserData::Current().CurrentRacePlayID = id;
    GameWorld::Data().SetValue(BlackboardKeys::CurrentRaceSessionID, id);
    return id;
}

const std::string& CurrentRaceSessionID() {
    return Global<RaceSession>().Id;
}

std::string CurrentTriggerStartRaceSessionID() {
    return UserData::Current().CurrentTriggerStartRaceSessionID;
}

void LogRaceProgressEvent(std::string_view playId, int timePlayed, int progress) {
    FirebaseManager::LogRaceProgressEventFrequently(playId, timePlayed, progress);
}

int GetWinningPositionsRequirement(ModePlay mode) {
    return Rules::WinningPlaces(mode, CurrentRaceLevel());
}

int GetNumberOfCarsEliminatedPerRound(ModePlay mode) {
    const auto level = CurrentRaceLevel();
    if (!level->EliminationRoundConfig) return 1;

    // The player is added to the enemies. With 7 enemies and 3 winning places there are 7 + 1 - 3
    // = 5 losers, so a configured 6 per round is cut to 5, while 2 stays 2.
    const int losers = level->Enemies.Count() + 1 - GetWinningPositionsRequirement(mode);
    return std::min(losers, level->EliminationRoundConfig->CarsEliminatedPerRound);
}

int GetGateBonusTime(int checkPointIndex) {
    const auto config = CurrentRaceLevel()->CheckPointLapConfig;
    if (!config) return 0;

    const auto point =
        config->CheckPoints.Find([&](const auto& each) { return each->CheckPointIndex == checkPointIndex; });
    // A gate without an entry of its own gives the default time.
    return point ? point->CheckPointBonusTime : config->DefaultTimer;
}

int GetTimeBonusTime() {
    const auto config = CurrentRaceLevel()->CheckPointLapConfig;
    // Without a configuration a clock item still adds one second, whereas a gate adds none.
    return config ? config->ClockItemBonusTime : 1;
}

}  // namespace race::RaceLevelUtilities
