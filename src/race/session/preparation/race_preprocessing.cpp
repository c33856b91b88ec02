/*
 * Fills the list of cars once, when the component starts. Online, the cars come from the lobby; in
 * the campaign, the player's car goes in first and the opponents follow. Only a run without an
 * exception is marked complete, which lets the race load.
 */
#include "race/session/preparation/race_preprocessing.h"

#include "data/records/cars/car_data.h"
#include "data/records/race/race_level.h"
#include "engine/core/describe.h"
#include "net/store/garage/cars.h"
#include "race/blackboard/game_world.h"
#include "race/bots/settings/bot_name_data.h"
#include "race/bots/settings/bot_stats_balance.h"
#include "race/items/item_rates.h"
#include "race/session/preparation/director_preprocessing.h"
#include "race/session/preparation/game_data_processor.h"
#include "race/session/race_level_utilities.h"
#include "race/session/race_scenes.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(RacePreprocessing, FIELD(_director), FIELD(_information), FIELD(_listBotNames), FIELD(_botRatioItem),
         FIELD(_levelItemByRankBot), FIELD(BotStatsBalancePresetV2).Optional());

void RacePreprocessing::WhenStarted() {
    try {
        const auto car = DataManagerStatic::CarDataEquip();
        GameWorldBlackboard::SetCarData(car);
        GameDataProcessor::ValidateCarData(*car);

        // New records for every race, so that none keeps anything of the last.
        _information->VehicleInfos = List<Shared<VehicleInformation>>::New();
        // Any other mode leaves the list empty and still completes.
        if (GameStatic::Network() == GameMode::PvP) SetupVehicleInformationPvP();
        if (GameStatic::Network() == GameMode::PvE) SetupRaceInformation();
        _isComplete = true;
    } catch (const std::exception& error) {
        RaceScenes::Abandon(this, error.what());
    }
}

void RacePreprocessing::SetupRaceInformation() {
    // The list is new, so the player's car gets index 0. Opponents must be added after it.
    SetupPlayerVehicleInformation();

    const auto level = RaceLevelUtilities::CurrentRaceLevel();
    // Rocket mode is decided first, whatever the map or `EnemyStatsFromConfig` says.
    if (level->ModePlay == ModePlay::Rocket) return SetupBotsVehicleInformation_RocketMode();

    const bool isPastFirstMap = GameStatic::Stage().Map >= 1;
    const bool isNonLinear = GameStatic::Stage().IsNonLinear();
    // Map 0 uses unbalanced bots, and so does a later map with `EnemyStatsFromConfig`. A
    // non-linear stage balances them in either case.
    if ((isPastFirstMap && !level->EnemyStatsFromConfig) || isNonLinear)
        return SetupBotsVehicleInformationBasedOnPlayer_V2();
    SetupBotsVehicleInformation();
}

void RacePreprocessing::SetupPlayerVehicleInformation() {
    _information->VehicleInfos.Add(GameDataProcessor::DescribePlayerVehicle());
}

}  // namespace race
