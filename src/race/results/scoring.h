#pragma once

#include <string_view>

#include "data/records/combat/combat_info.h"
#include "race/results/result_records.h"

/// The rules that turn results into scores, standings and the figures of a report.
namespace race::EndGameManagerSharedProperties {

// Without a player these log an error, and give an absent result or a blank row.
Shared<PersonalResult> FindPlayer(const List<Shared<PersonalResult>>& personalResults);
RaceStandingItemData FindPlayerRaceStandingItemData(const List<RaceStandingItemData>& raceStandingDatas);

/// The points of all its achievements.
int CaculateTotalScore(const PersonalResult& result);
/// The achievement's units; 0 when the list lacks it.
float GetAchievementResultByID(std::string_view id, const List<Shared<AchivementResult>>& results);
/// How many streaks of hits there were.
int GetTotalAchievement(const List<Shared<AchivementResult>>& results);

/// The server's id of a combat item; 0 for one that is not reported.
int GetAbilityIdByIdentity(Ability::Identity identity);
/// By the server's id, without the items that were never used.
Dictionary<int, int> GetItemUseSuccessfully(const List<Shared<ItemUsedInGame>>& items);

/// The rows, by place.
List<RaceStandingItemData> InitRaceStandingData(const List<Shared<PersonalResult>>& personalResults);
/// A line for each achievement that has any units.
List<AchivementData> InitAchivementPlayerData(const List<Shared<AchivementResult>>& results);

}  // namespace race::EndGameManagerSharedProperties
