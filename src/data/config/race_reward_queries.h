#pragma once

#include "data/records/enums/economy_enums.h"
#include "data/records/enums/progression_enums.h"
#include "data/records/race/achievement.h"
#include "data/records/race/battle_config.h"
#include "data/records/values/reward_item.h"

namespace data::ConfigData {

// Which rewards each kind of scaling touches. Today that is currency alone.

bool IsInfluencedByRaceResult(RewardType type);
bool IsInfluencedByX2Ad(RewardType type);
bool IsInfluencedByDifficultType(RewardType type);
bool IsInfluencedByScaleReward(RewardType type);
bool IsReceiveIfDontQualified(RewardType type);

/// Copies; none when the race is missing.
List<Shared<RewardItem>> GetRaceRewards(int mapIndex, int levelIndex, bool isNonlinearCampaign);

Shared<BonusCoefficient> GetBonusConfficient();
float GetRankBonusCoefficient(int raceResultValue);
float GetReplayBonusCoefficient(bool isWin);
/// For 1 to 3 stars gained; otherwise 0.
float GetQuestCompleteBonusCoefficient(int index);
/// Falls back to 1.
float GetDifficultCoefficient(DifficultType difficultType);
/// By finishing place, from 1. Falls back to 1.
float GetRaceResultCoefficient(int raceResult);
float GetCashPerExcessPoint();

/// The rank score of a finish, which changes from the fourth play on. Falls back to 0.
int GetEndGameRankScrore(int mapIndex, int matchIndex, int raceResultValue, int playTimes);
/// Falls back to 0.
int GetRankScoreByActionConfig(int actionConfigId, int times);
/// Falls back to a new one that is worth no points.
Shared<AchievementConfig> GetAchivementConfigById(const String& id);

/// The configured scores are for two laps. Below one lap this is the given list, else a new one.
List<int> MilestonesScoreBasedOnNumberOfLaps(const List<int>& starScoreMilestones, int lapsCount);
/// 3 when the race or its milestones are missing.
int GetStarByPoint(int mapIndex, int levelIndex, int point, int numberOfLaps);
/// The scores to show for the stars; null in an online match. Falls back to 50, 100, 200.
List<int> GetListPointStar(int mapIndex, int levelIndex, int numberOfLaps);

}  // namespace data::ConfigData
