#pragma once

#include "data/records/enums/car_enums.h"
#include "data/records/enums/progression_enums.h"
#include "data/records/quest/collection.h"
#include "data/records/quest/daily_gift.h"
#include "data/records/quest/level_up.h"
#include "data/records/quest/quest_config.h"
#include "data/records/values/reward_item.h"

namespace data::ConfigData {

// Quests. A type other than daily or weekly has none.

List<Shared<QuestConfigItem>> GetQuestConfigItems(QuestType questType);
List<Shared<QuestConfigItem>> GetQuestConfigItemsByQuestType(QuestType questType);
/// A new list.
List<Shared<QuestConfigItem>> GetQuestConfigItemsByKeyID(int keyID, QuestType questType);
Shared<QuestConfigItem> GetDailyQuestConfigItemById(int questID);
Shared<QuestConfigItem> GetWeeklyQuestConfigItemById(int questID);
// These two throw for an unknown quest.
int GetQuestScoreByQuestID(int questID, QuestType questType);
QuestKeyType GetQuestKeyType(int questID, QuestType questType);
List<Shared<MileStoneQuestConfigItem>> GetMilestoneConfig(QuestType questType);

/// Days count from 1, and those beyond the calendar repeat its fourth week. Without a network the offline calendar
/// replaces the normal one.
List<Shared<RewardItem>> GetDailyGiftReward(int day, bool isBackup);
List<Shared<DailyGiftReward>> GetOfflineDailyGiftReward();
/// Whole days since the start of 2024. The game passes the server's time, and only the server goes by its own clock.
int GetTotalDay(DateTime now = DateTime::UtcNow());

/// The experience needed to leave the level; out of reach beyond the last one.
int GetLevelUpExpOfLevel(int levelCheck);
/// A new record whose rewards keep only their kind, item and quantity. Absent on failure.
Shared<LevelUpReward> GetLevelUpRewardByLevel(int level);

inline constexpr int GOLD_PER_NEWLY_COLLECTED_CAR = 10;
inline constexpr int GOLD_PER_NEWLY_COLLECTED_ACCESSORY = 10;

// What collecting something of a quality gives; deep copies with `getClone`. They fall back to the gold above.

List<Shared<RewardItem>> GetCarCollectionRewards(Quality quality, bool getClone);
List<Shared<RewardItem>> GetCarCollectionRewards(const Shared<CarCollectedData>& carCollectedData, bool getClone);
List<Shared<RewardItem>> GetAccessoryCollectionRewards(Quality quality, bool getClone);
List<Shared<RewardItem>> GetAccessoryCollectionRewards(const Shared<AccessoryCollectedData>& accessoryCollectedData,
                                                       bool getClone);

}  // namespace data::ConfigData
