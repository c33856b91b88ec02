#include "race/results/race_end_analytics.h"

#include "net/store/account/player_analytics.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/results/race_kind.h"
#include "race/session/leader_board_controller.h"
#include "race/session/race_level_utilities.h"
#include "race/session/race_manager.h"
#include "race/session/race_names.h"
#include "race/tracking/gameplay_monitor.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/analytics/analytics.h"
#include "services/analytics/event_names.h"

namespace race::RaceEndAnalytics {

namespace {

namespace EventName = FirebaseManager::EventName;

Weak<VehicleActionTracker> PlayersTracker() {
    return Player::CurrentCar()->ActionTracker;
}

void LogGameEnd(int place, const AnalyticsParameters& outcome, float seconds) {
    AnalyticsParameters parameters{{"play_id", RaceLevelUtilities::CurrentRaceSessionID()},
                                   {"map_id", GameStatic::Stage().Map + 1},
                                   {"stage_id", RaceNames::StageId()},
                                   {"campaign_type", EnumName(GameStatic::Stage().Mode)},
                                   {"place", place}};
    parameters.insert(parameters.end(), outcome.begin(), outcome.end());
    parameters.emplace_back("timeplay", seconds);
    parameters.emplace_back("progress", PlayersTracker()->PlayerPathCompletedPercents());
    FirebaseManager::FirebaseLogEvent(EventName::GAME_END, parameters);
}

/// Without `rankPointAdd` it is the short event of the player's own finish.
void LogOnlineEnd(std::string_view rankedName, std::string_view customName, std::optional<int> rankPointAdd,
                  bool isQuit = false) {
    const auto& race = GameStatic::Race();
    const auto& quality = GameStatic::Current().TrackingResultPvP;
    const bool isReport = rankPointAdd.has_value();
    const auto event = FirebaseManager::FirebaseEvent(race.IsNotPvPCustom ? rankedName : customName);
    event->AddParameter("play_id", race.PvPPlayId.Str());
    if (isReport) {
        event->AddParameter("mode", "Classic")
            .AddParameter("layout", GameStatic::Layout().Str())
            .AddParameter("scene", GameStatic::MapName().Str());
    }
    event->AddParameter("place", Player::CurrentCar()->Data().TryGetValue(BlackboardKeys::Rank).value_or(-1) + 1)
        .AddParameter("avg_ping", quality.AveragePing)
        .AddParameter("progress", isQuit ? PlayersTracker()->PlayerPathCompletedPercents() : 100)
        .AddParameter("timeplay", PlayersTracker()->CurentRaceTime());
    if (isReport) event->AddParameter("is_quit", static_cast<int>(isQuit));
    event->AddParameter("num_disconnect", quality.NumDisconnect);
    if (isReport && race.IsNotPvPCustom) event->AddParameter("rank_point_add", *rankPointAdd);
    event->AddParameter("server", GameStatic::ServerGamePlayName()).LogEvent();
}

}  // namespace

void LogEndgameFirebaseEvent(const RaceStandingItemData& playerRow, bool isWin, int stars) {
    Guarded("Logging the race's end", [&] {
        LogGameEnd(playerRow.RankNumber(),
                   {{"is_qualified", isWin ? "True" : "False"}, {"score", playerRow.Score}, {"star", stars}},
                   playerRow.Time);
        const auto& monitor = GameplayMonitor::Current();
        FirebaseManager::FirebaseLogEvent("ingame_control_time", {{"total_control_time", monitor.ControlTime},
                                                                  {"control_count", monitor.ControlCount}});
    });
}

void FirebaseTrack_ReturnMainMenu() {
    if (!Player::CurrentCar()) return;
    Guarded("Logging the abandoned race", [] {
        LogGameEnd(RaceManager::Instance()->LeaderBoard->RankOf(Player::CurrentCar()),
                   {{"is_qualified", ""}, {"score", ""}, {"star", ""}}, PlayersTracker()->CurentRaceTime());
    });
}

void LogEndgamePvPFirebaseEvent(int rankPointAdd) {
    if (!Player::CurrentCar()) return;
    Guarded("Logging the match's end",
            [&] { LogOnlineEnd(EventName::PVP_RANK_END, EventName::PVP_CUSTOM_END, rankPointAdd); });
}

void LogEndgameSuddenlyPvPFirebaseEvent() {
    Guarded("Logging the abandoned match",
            [] { LogOnlineEnd(EventName::PVP_RANK_END, EventName::PVP_CUSTOM_END, 0, true); });
}

void LogEndgamePvPLocalFirebaseEvent() {
    Guarded("Logging the player's finish",
            [] { LogOnlineEnd(EventName::PVP_RANK_END_LOCAL, EventName::PVP_CUSTOM_END_LOCAL, std::nullopt); });
}

void LogTap(std::string_view pattern) {
    FirebaseManager::UILogEvent(EventName::UI_INGAME, pattern, GameStatic::Stage().Map + 1, RaceNames::StageId());
}

void LogAdStatus(const String& status) {
    DataManagerStatic::LogAdsImpressionStatus("reward_ad", status, "ad_x2_endgame", "ad_waterfall_format");
}

}  // namespace race::RaceEndAnalytics
