#include "data/rules/race/ranked_results.h"

#include <algorithm>

#include "data/config/profile_queries.h"
#include "data/config/pvp_queries.h"
#include "data/config/rank_queries.h"
#include "data/records/rank/player_rank.h"
#include "data/records/values/identifi_data.h"
#include "engine/math/scalar.h"

namespace data::Rules {
namespace {

constexpr int RacesBeforeStreaksCount = 5;

PVPRankData& RankOf(PlayerData& player) {
    if (!player.PvPRankData) player.PvPRankData = New<PVPRankData>();
    return *player.PvPRankData;
}

template <class Entry>
Entry& OfSeason(List<Shared<Entry>>& entries, int seasonId) {
    const auto isOfSeason = [=](const auto& entry) { return entry->SeasonID == seasonId; };
    if (!entries.Any(isOfSeason)) entries.Add(New<Entry>({.SeasonID = seasonId}));
    return *entries.Find(isOfSeason);
}

}  // namespace

int RankScoreAfter(int score, int finishPosition, int achievementPoints) {
    return std::max(0, score + TotalPointEarned(achievementPoints, ConfigData::GetRankBonusPoints(finishPosition)));
}

void SetRankScore(PlayerData& player, int score) {
    RankOf(player).RankScore = score;
}

void KeepBestRankScore(PlayerData& player, int seasonId, int score) {
    int& best = OfSeason(RankOf(player).BestRankScore, seasonId).Score;
    best = std::max(best, score);
}

void CountRankWinStreak(PlayerData& player, bool hasWon) {
    const bool counts = hasWon && player.TotalPvPRaceFinished > RacesBeforeStreaksCount;
    player.RankWinStreak = counts ? player.RankWinStreak + 1 : 0;
}

void UnlockBordersOfRank(PlayerData& player, int rankId) {
    for (const auto& border : ConfigData::GetAllBorderIdentifiData()) {
        if (border->RankId > 0 && border->RankId <= rankId && !player.OwnedBorder.Contains(border->Id))
            player.OwnedBorder.Add(border->Id);
    }
}

void TakeRankScore(PlayerData& player, int seasonId, int score) {
    SetRankScore(player, score);
    KeepBestRankScore(player, seasonId, score);
    UnlockBordersOfRank(player, ConfigData::GetRankIdByScore(score));
}

int RankedWins(const PlayerData& player, int seasonId) {
    if (!player.PvPRankData) return 0;
    const auto count =
        player.PvPRankData->MatchCount.Find([=](const auto& entry) { return entry->SeasonID == seasonId; });
    return count ? count->MatchCount : 0;
}

void SetRankedWins(PlayerData& player, int seasonId, int wins) {
    OfSeason(RankOf(player).MatchCount, seasonId).MatchCount = wins;
}

List<Shared<RankMilestoneReward>> DueRankMilestones(const PlayerData& player, int seasonId) {
    auto due = List<Shared<RankMilestoneReward>>::New();
    const auto rank = player.PvPRankData;
    const auto season = ConfigData::GetRankSeasonConfig(seasonId);
    if (!rank || !season) return due;
    for (const auto& step : season->RankRewardProcess.Values()) {
        due.AddRange(step->RankMilestoneRewards.Where([&](const auto& milestone) {
            return milestone->RankScore <= rank->RankScore && !rank->RewardClaimProgress.Contains(milestone->RankScore);
        }));
    }
    return due;
}

List<Shared<RewardItem>> RankedRaceRewards(int place) {
    const float share = ConfigData::GetRewardMultiplierByRank(place);
    auto rewards = ConfigData::GetPvpEndMatchRewards();
    for (const auto& line : rewards) line->Quantity = Math::TruncateToInt(share * static_cast<float>(line->Quantity));
    return rewards.Where([](const auto& line) { return line->Quantity > 0 && line->RewardType != RewardType::Chest; });
}

void BeginRankSeason(PlayerData& player) {
    if (!player.PvPRankData) return;
    player.PvPRankData->RankScore = 0;
    player.PvPRankData->RewardClaimProgress = List<int>::New();
}

}  // namespace data::Rules
