/*
 * Puts together the titles and report names of the current race. Nothing is stored: each call
 * reads the stage or the lobby again, so a name fits only the race chosen at that moment. Titles
 * take their words from `UITextContent`, while the report names are built from ids and numbers.
 */
#include "race/session/race_names.h"

#include "common/text/ui_text_content.h"
#include "data/config/campaign_queries.h"
#include "data/config/pvp_queries.h"
#include "data/records/matchmaking/lobby.h"
#include "data/records/race/pvp_config.h"
#include "engine/core/log.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/race/game_static.h"
#include "services/user/user_data.h"

namespace race::RaceNames {

std::string StageId() {
    const auto& race = GameStatic::Race();
    return race.Network == GameMode::PvP ? race.Layout.Str() : UserData::GetGameId(race.Stage, race.RaceLevel);
}

std::string GetCampainLevelTrackingName() {
    // The map counts from 0, so map 2 with stage id 12 gives "3-12". The race history uses this
    // text as its key, and entries stored under another format would no longer be found.
    return fmt::format("{}-{}", GameStatic::Stage().Map + 1, StageId());
}

int GetCarSkillID(CarType type) {
    // The result goes into reports and also serves to look up the combat skill, so these numbers
    // must agree with the configuration.
    switch (type) {
        case CarType::Sport: return 1;
        case CarType::Pickup: return 2;
        case CarType::HyperCar: return 3;
        case CarType::Special: return 4;
        default: return 0;
    }
}

std::string GetMapNameI2() {
    const auto stage = GameStatic::Stage();
    // `Level` is the difficulty on a nonlinear stage, and elsewhere it helps to find the stage's
    // number on the map.
    const auto prefix = stage.IsNonLinear() ? UITextContent::GetI2(GetKeyDifficult())
                                            : std::to_string(ConfigData::GetMatchNumber(stage.Map, stage.Level));
    return prefix + " - " + UITextContent::GetI2(ConfigData::GetCampaignMissionName(stage.Map));
}

std::string GetKeyDifficult() {
    switch (static_cast<DifficultType>(GameStatic::Stage().Level)) {
        case DifficultType::Easy: return "ui_map_easy";
        case DifficultType::Normal: return "ui_map_normal";
        // Any level other than easy or normal ends up here.
        default: return "ui_map_hard";
    }
}

std::string GetMapNamePvP(PVPSection tabName) {
    const auto lobby = MultiplayData::CurrentLobbyRoomData();
    if (!lobby) {
        Log::Error("Current lobby room data is null");
        return {};
    }
    const auto map = ConfigData::GetMapPvPInfoById(lobby->MapId());
    if (!map) {
        Log::Error("Map config not found for map id: {}", lobby->MapId());
        return {};
    }

    std::string prefix;
    if (tabName == PVPSection::Rank) prefix = UITextContent::GetI2("ui_mode_rank");
    if (tabName == PVPSection::Lobby) prefix = UITextContent::GetI2("ui_mode_custom");
    return prefix + " - " + UITextContent::GetI2(map->MapName);
}

}  // namespace race::RaceNames
