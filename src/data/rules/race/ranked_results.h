#pragma once

#include "data/records/player/player_data.h"
#include "data/records/race/race_result.h"
#include "data/records/rank/rank_config.h"
#include "data/records/values/reward_item.h"

/// What a ranked race does to the player's standing, and what it pays.
namespace data::Rules {

/// How many wins in a season bring a chest.
constexpr int RankedWinsForAChest = 3;

// What a race earns, by what happened in it.
constexpr int AttackActionPoint(int base, int hits) {
    return base * hits;
}
constexpr int DefensePoint(int base) {
    return base;
}
constexpr int TotalPointEarned(int combat, int position) {
    return combat + position;
}

/// The place and the achievements count. Nobody falls below 0.
int RankScoreAfter(int score, int finishPosition, int achievementPoints);
void SetRankScore(PlayerData& player, int score);
/// Keeps the best score of the season.
void KeepBestRankScore(PlayerData& player, int seasonId, int score);
/// Wins count from the sixth finished online race on.
void CountRankWinStreak(PlayerData& player, bool hasWon);
/// Grants the borders of every rank up to this one.
void UnlockBordersOfRank(PlayerData& player, int rankId);
/// Sets the score, with all that follows from it.
void TakeRankScore(PlayerData& player, int seasonId, int score);

/// Of the season; a win is a place on the podium.
int RankedWins(const PlayerData& player, int seasonId);
void SetRankedWins(PlayerData& player, int seasonId, int wins);

/// The season's milestones that the score has reached, and that are not claimed yet.
List<Shared<RankMilestoneReward>> DueRankMilestones(const PlayerData& player, int seasonId);

/// Without the chest, which is opened by a call of its own. `place` is the one that counts.
List<Shared<RewardItem>> RankedRaceRewards(int place);

/// Score and claims start afresh. The best scores stay.
void BeginRankSeason(PlayerData& player);

}  // namespace data::Rules
