/*
 * Folds one reported campaign race into the player's progress, and works out its stars and rank
 * points. Achievement units become points, and the points become stars by the stage's
 * configuration. RecordCampaignRace finds or appends the map and sends races outside the normal
 * mode to a list of their own. For normal ones it keeps the best results, then counts the win, and
 * adds rank points last, because these depend on the count just raised.
 */
#include "data/rules/race/campaign_results.h"

#include <algorithm>

#include "data/config/race_reward_queries.h"
#include "data/config/rank_queries.h"
#include "data/config/unlock_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/race/achievement.h"
#include "data/records/rank/player_rank.h"
#include "engine/math/scalar.h"

namespace data::Rules {
namespace {

/// Only a race that was won has a best time.
void KeepBestResults(const Shared<MatchProcessData>& held, const RaceInfo& race, bool isQualified) {
    // 0 means that nothing is recorded yet: 0 and 4 give 4, while 3 and 5 give 3.
    const auto best = [](auto known, auto latest) { return known == 0 ? latest : std::min(known, latest); };
    auto& match = *held;
    // Asked before this race is written into the record, so that it judges the earlier results
    // alone. A time kept without a win is cleared, or it could beat the first winning time.
    if (!ConfigData::IsStageWon(held)) match.RaceTime = 0;
    if (isQualified) match.RaceTime = best(match.RaceTime, race.RaceTime);
    match.RaceResultValue = best(match.RaceResultValue, race.RaceResultValue);
}

void RecordNonLinearRace(MapProcessData& map, const RaceInfo& race, bool isQualified) {
    auto& matches = map.NonLinearMatchProcessDatas;
    // Found by its level and not by position, since these entries stand in the order in which the
    // levels were first raced.
    auto match = matches.Find([&](const auto& each) { return each->DifficultMatchValue == race.LevelIndex; });
    if (!match) {
        match = New<MatchProcessData>({.ModeCampaignValue = static_cast<int>(CampaignModeType::NonLinear),
                                       .DifficultMatchValue = race.LevelIndex});
        matches.Add(match);
    }
    KeepBestResults(match, race, isQualified);
    // Each race counts here, while the normal campaign counts only those that won the level.
    ++match->NumberTimesPlayed;
}

/// The stage's points for that place. They are fewer once the stage has been won a few times.
void AddRankPoints(PlayerData& player, const RaceInfo& race, int timesPlayed) {
    if (!player.PlayerRank) player.PlayerRank = New<PlayerRank>({.BestRankType = 1, .CurrentRankType = 1});
    auto& rank = *player.PlayerRank;
    int& score = rank.CurrentRankScore;
    int& type = rank.CurrentRankType;
    score += ConfigData::GetEndGameRankScrore(race.MapIndex, race.LevelIndex, race.RaceResultValue, timesPlayed);
    // One race can pass several ranks, and the last rank has no next one. If ranks 1 and 2 end at
    // 100 and 250, a score of 260 leads from 1 to 3.
    while (score >= ConfigData::GetLastRankConfigByRankType(type)->RankScore && ConfigData::GetNextRankConfig(type))
        ++type;
    rank.BestRankScore = std::max(rank.BestRankScore, score);
    rank.BestRankType = std::max(rank.BestRankType, type);
}

}  // namespace

int GetAchivementPoint(const AchivementResult& result) {
    return Math::RoundToInt(result.Units * ConfigData::GetAchivementConfigById(result.Id)->PointsPerUnit);
}

int AchievementPoints(const RaceInfo& race) {
    return race.AchivementResults.Sum([](const auto& result) { return GetAchivementPoint(*result); });
}

int StarsOf(const UpdateRaceResultRequest& report) {
    if (!report.Qualified) return 0;
    const auto& race = *report.RaceInfo;
    return ConfigData::GetStarByPoint(race.MapIndex, race.LevelIndex, AchievementPoints(race), race.NumberOfLaps);
}

bool RecordCampaignRace(PlayerData& player, const RaceInfo& race, int campaignModePlay, int stars, bool isQualified) {
    // An index beyond the end takes the next free place, not its own. For the normal campaign,
    // FinishRace fills the gaps beforehand.
    const bool isNewMap = race.MapIndex >= player.CampaignProcess.Count();
    if (isNewMap) player.CampaignProcess.Add(New<MapProcessData>());
    const auto map = isNewMap ? player.CampaignProcess.Last() : player.CampaignProcess[race.MapIndex];
    player.RaceDistance += race.RaceDistance;
    if (campaignModePlay != static_cast<int>(CampaignModeType::Normal)) {
        RecordNonLinearRace(*map, race, isQualified);
        return false;
    }

    auto& matches = map->MatchProcessData;
    const bool isNewMatch = race.LevelIndex >= matches.Count();
    if (isNewMatch) matches.Add(New<MatchProcessData>());
    const auto match = isNewMatch ? matches.Last() : matches[race.LevelIndex];
    KeepBestResults(match, race, isQualified);
    match->TotalMissionComplete = std::max(match->TotalMissionComplete, stars);
    if (race.HasWonLevel) ++match->NumberTimesPlayed;
    if (isQualified) AddRankPoints(player, race, match->NumberTimesPlayed);
    // A stage just appended to a known map is passed by qualifying. On a new map, or for a stage
    // that was already there, perhaps only as a placeholder, the level must be won and this must
    // be its first counted win.
    return isNewMatch && !isNewMap ? isQualified : race.HasWonLevel && match->NumberTimesPlayed == 1;
}

}  // namespace data::Rules
