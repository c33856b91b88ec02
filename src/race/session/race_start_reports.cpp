/*
 * Reports the start of a race to the race history and to analytics, with different events for
 * local, custom and ranked races. `RecordLocally` has to come before `LogAnalytics`, whose
 * first-start test expects this race in the history. `LogAnalytics` creates the session id before
 * it logs anything, and `LogGo` later sends that same id. `SendHistory` passes on the same entry
 * that `RecordLocally` made.
 */
#include "race/session/race_start_reports.h"

#include "common/time/stopwatches.h"
#include "data/config/combat_queries.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "data/records/matchmaking/lobby.h"
#include "data/records/player/player_data.h"
#include "data/records/race/race_level.h"
#include "net/store/account/player_analytics.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "net/store/progress/race_results.h"
#include "race/session/race_level_utilities.h"
#include "race/session/race_names.h"
#include "race/session/session_slots.h"
#include "services/analytics/analytics.h"
#include "services/analytics/step_tracking.h"
#include "services/analytics/tracking.h"
#include "services/cache/game_cache.h"
#include "services/cache/menu_entry.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/race/game_static.h"
#include "services/user/user_data.h"

namespace race::RaceStartReports {
namespace {

// Stands in the history entry as long as the race has no result.
constexpr const char* Undecided = "NotDecidedYet";
/// Asks the history for a new entry, where any other text would replace the last.
constexpr const char* AsNewEntry = "false";

bool IsOnline() {
    return GameStatic::Network() == GameMode::PvP;
}

void AddEquippedCar(FirebaseEventBuilder& event) {
    const auto car = DataManagerStatic::CarDataEquip();
    event.AddParameter("car_id", car->Id)
        .AddParameter("car_level", car->Level)
        .AddParameter("combat_power", DataManagerStatic::GetCarEquippedPower());
}

void AddMatch(FirebaseEventBuilder& event, int slot) {
    // Needs a current lobby, so only the online events use it. It just adds parameters; logging
    // the event is left to the caller.
    const auto lobby = MultiplayData::CurrentLobbyRoomData();
    event.AddParameter("play_id", GameStatic::Race().PvPPlayId.Str())
        .AddParameter("layout", GameStatic::Layout().Str())
        .AddParameter("load_time", TimeTracker::Get(OnlineLoadingTimer))
        .AddParameter("place", slot)
        .AddParameter("num_player", lobby->ClientCount())
        .AddParameter("num_bot", lobby->BotCount());
}

/// This race is in the history already.
bool IsFirstStart() {
    const auto name = RaceNames::GetCampainLevelTrackingName();
    // One match is this very start, so only two or more mean an earlier one. The first start of
    // "3-12" counts 1 and is a first start; the second counts 2 and is not.
    return DataManagerStatic::PlayerData()->RaceHistory.Count([&](const auto& race) { return race.Key == name; }) <= 1;
}

/// A difficulty begins anew each time.
bool IsReplay() {
    const auto& raced = MenuEntry::Current().Raced;
    // A replay needs a place from an earlier race on the same stage; a `PlaceBefore` of 0 means
    // there was none.
    return raced && !raced->Stage.IsNonLinear() && raced->PlaceBefore != 0;
}

void LogLocalStart() {
    const auto& user = UserData::Current();
    const int skillId = RaceNames::GetCarSkillID(DataManagerStatic::GetCarEquipInfo()->Type);
    const auto skill = ConfigData::GetCombatSkillInfoById(skillId);

    const auto event = FirebaseManager::FirebaseEvent("game_start");
    // The `play_id` is read from the user data, where `GenerateNewRaceSessionID` has just put it.
    event->AddParameter("game_start_trigger_id", user.CurrentTriggerStartRaceSessionID.Str())
        .AddParameter("play_id", user.CurrentRacePlayID.Str())
        .AddParameter("map_id", GameStatic::Stage().Map + 1)
        .AddParameter("stage_id", RaceNames::StageId())
        .AddParameter("campaign_type", EnumName(GameStatic::Stage().Mode))
        .AddParameter("car_skill_id", skillId)
        .AddParameter("car_skill_name", ConfigData::GetCombatSkillEnglishName(skill).Str())
        .AddParameter("place", RaceLevelUtilities::CurrentRaceLevel()->PlayerStartPositionSlot)
        .AddParameter("is_replay", IsReplay())
        .AddParameter("is_first_time_start", IsFirstStart());
    AddEquippedCar(*event);
    event->LogEvent();
}

void LogCustomStart(int slot) {
    const auto event = FirebaseManager::FirebaseEvent("game_start_pvp_custom");
    event->AddParameter("mode", EnumName(MultiplayData::CurrentLobbyRoomData()->Mode()))
        .AddParameter("scene", GameStatic::MapName().Str())
        .AddParameter("is_host", MultiplayData::IsClientRoomOwner())
        .AddParameter("server", GameStatic::ServerGamePlayName());
    AddMatch(*event, slot);
    AddEquippedCar(*event);
    event->LogEvent();
}

void LogRankedStart(int slot) {
    // The event was begun elsewhere and waits in the cache. Taking it out means that it is logged
    // at most once, and without one nothing is reported.
    const auto event = std::exchange(GameCache::Current().FireBaseEventStartGamePvP, nullptr);
    if (!event) return;

    event->AddParameter("findgame_time", TimeTracker::Get("FindRankMatch"));
    AddMatch(*event, slot);
    event->LogEvent();
}

std::string StageName() {
    if (!IsOnline()) return RaceNames::GetCampainLevelTrackingName();
    // Online races are told apart only by how the match came about, not by map or layout.
    return GameStatic::Race().IsFromRoom() ? "pvp_custom" : "pvp_rank";
}

}  // namespace

void RecordLocally() {
    DataManagerStatic::UpdateRaceHistoryLocal(RaceNames::GetCampainLevelTrackingName(), Undecided, AsNewEntry);
    DataManagerStatic::UpdateUserProperties_HighestStageEntered();
}

void LogAnalytics(int onlineSlot) {
    // This has to come first, because the local event reads the id that it stores. Online it is
    // the match's id.
    RaceLevelUtilities::GenerateNewRaceSessionID();
    if (!IsOnline()) {
        LogLocalStart();
    } else if (GameStatic::Race().IsFromRoom()) {
        LogCustomStart(onlineSlot);
    } else {
        LogRankedStart(onlineSlot);
    }

    const bool isFirstStage = GameStatic::Stage().Map == 0 && GameStatic::Stage().Level == 0;
    // The stage is tested first, so that starting any other stage leaves the flag set. On the
    // first stage the exchange clears it, and the step is logged once.
    if (isFirstStage && std::exchange(GameCache::Current().IsChainTrackingGamePlayTutStep, false))
        QuorUtils::LogGamePlayTut(QuorUtils::GamePlayTutStep::FirstLevelLoaded);
}

void LogGo() {
    // Online races and stages with a negative level send no such event.
    if (IsOnline() || GameStatic::Stage().Level < 0) return;
    FirebaseManager::LogEventWhenCarStart(RaceLevelUtilities::CurrentRaceSessionID(), GameStatic::Stage().Map + 1,
                                          RaceNames::StageId());
}

Task<> SendHistory() {
    DataManagerStatic::UpdateLastStagePlayed(StageName());
    Log::Info("Lastest Stage Played: {}", StageName());
    // The arguments match those in `RecordLocally`, so both histories use the same key. Online
    // that key is the map's number and the layout, not the "pvp_custom" or "pvp_rank" of
    // `StageName`.
    co_await DataManagerStatic::UpdateRaceHistory(RaceNames::GetCampainLevelTrackingName(), Undecided, AsNewEntry);
}

}  // namespace race::RaceStartReports
