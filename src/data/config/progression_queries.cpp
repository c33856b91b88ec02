#include "data/config/progression_queries.h"

#include <optional>

#include "common/console/console_extensions.h"
#include "data/config/query_tools.h"
#include "data/extensions/extensions.h"
#include "data/records/enums/economy_enums.h"

namespace data::ConfigData {

namespace {

constexpr int DaysInWeek = 7;
constexpr int FirstDayOfRepeatedWeek = 21;
constexpr int UnreachableExp = 999'999'999;

bool IsKnown(QuestType type) {
    return type == QuestType::DailyQuest || type == QuestType::WeeklyQuest;
}

Shared<QuestConfigItem> FindQuest(int questID, QuestType type) {
    return FirstWith(GetQuestConfigItems(type), &QuestConfigItem::QuestId, questID);
}

template <class Entry>
List<Shared<RewardItem>> CollectionRewards(List<Shared<Entry>> CollectionConfig::* table,
                                           std::optional<Quality> quality, bool getClone, int fallbackGold) {
    if (const auto entry =
            FirstWith(MemberOf(Section(&CarConfig::CollectionConfig), table), &Entry::Quality, quality)) {
        return getClone ? Extensions::Clone(entry->RewardItems) : entry->RewardItems;
    }
    Log::Error("lỗi đọc config CollectionRewards!");
    return {New<RewardItem>(
        {.RewardType = RewardType::Currency, .ItemId = static_cast<int>(CurrencyId::Gold), .Quantity = fallbackGold})};
}

template <class Collected>
std::optional<Quality> QualityOfCollected(const Shared<Collected>& collected) {
    return collected ? std::optional(collected->Quality) : std::nullopt;
}

}  // namespace

List<Shared<QuestConfigItem>> GetQuestConfigItems(QuestType questType) {
    if (!IsKnown(questType)) return List<Shared<QuestConfigItem>>::New();

    const auto quests = Root().QuestConfigs;
    return questType == QuestType::DailyQuest ? quests->DailyQuestConfigItems : quests->WeeklyQuestConfigItems;
}

List<Shared<QuestConfigItem>> GetQuestConfigItemsByQuestType(QuestType questType) {
    return GetQuestConfigItems(questType);
}
List<Shared<QuestConfigItem>> GetQuestConfigItemsByKeyID(int keyID, QuestType questType) {
    return AllWith(GetQuestConfigItems(questType), &QuestConfigItem::KeyID, keyID);
}
Shared<QuestConfigItem> GetDailyQuestConfigItemById(int questID) {
    return FindQuest(questID, QuestType::DailyQuest);
}
Shared<QuestConfigItem> GetWeeklyQuestConfigItemById(int questID) {
    return FindQuest(questID, QuestType::WeeklyQuest);
}
int GetQuestScoreByQuestID(int questID, QuestType questType) {
    return IsKnown(questType) ? FindQuest(questID, questType)->Score : 0;
}

QuestKeyType GetQuestKeyType(int questID, QuestType questType) {
    return IsKnown(questType) ? static_cast<QuestKeyType>(FindQuest(questID, questType)->KeyID) : QuestKeyType::None;
}

List<Shared<MileStoneQuestConfigItem>> GetMilestoneConfig(QuestType questType) {
    if (!IsKnown(questType)) return List<Shared<MileStoneQuestConfigItem>>::New();

    const auto quests = Root().QuestConfigs;
    return questType == QuestType::DailyQuest ? quests->MilestoneDailyQuests : quests->MilestoneWeeklyQuests;
}

List<Shared<RewardItem>> GetDailyGiftReward(int day, bool isBackup) {
    const auto gifts = Root().DailyGiftConfig;
    const auto& regular = NoInternet() ? gifts->OfflineRewards : gifts->Rewards;
    const auto& calendar = isBackup ? gifts->BackupRewards : regular;
    return calendar[day <= calendar.Count() ? day - 1 : FirstDayOfRepeatedWeek + (day - 1) % DaysInWeek]->Rewards;
}

List<Shared<DailyGiftReward>> GetOfflineDailyGiftReward() {
    return Root().DailyGiftConfig->OfflineRewards;
}
int GetTotalDay(DateTime now) {
    return (now - DateTime(2024, 1, 1)).Days();
}

int GetLevelUpExpOfLevel(int levelCheck) {
    const auto level = Root().LevelUpRewards.GetOrDefault(levelCheck);
    return level ? level->Exp : UnreachableExp;
}

Shared<LevelUpReward> GetLevelUpRewardByLevel(int level) {
    const auto bareCopy = [](const Shared<RewardItem>& reward) {
        return New<RewardItem>(
            {.RewardType = reward->RewardType, .ItemId = reward->ItemId, .Quantity = reward->Quantity});
    };
    try {
        if (const auto entry = Root().LevelUpRewards.GetOrDefault(level))
            return New<LevelUpReward>({.Exp = entry->Exp, .Rewards = entry->Rewards.Select(bareCopy)});
        Log::Warning("Config thiếu level hoặc user max level,Level: {}", level);
    } catch (const Error&) {
        ConsoleExtensions::LogFullException();
    }
    return nullptr;
}

List<Shared<RewardItem>> GetCarCollectionRewards(Quality quality, bool getClone) {
    return CollectionRewards(&CollectionConfig::CarCollectionRewards, quality, getClone, GOLD_PER_NEWLY_COLLECTED_CAR);
}

List<Shared<RewardItem>> GetCarCollectionRewards(const Shared<CarCollectedData>& carCollectedData, bool getClone) {
    return CollectionRewards(&CollectionConfig::CarCollectionRewards, QualityOfCollected(carCollectedData), getClone,
                             GOLD_PER_NEWLY_COLLECTED_CAR);
}

List<Shared<RewardItem>> GetAccessoryCollectionRewards(Quality quality, bool getClone) {
    return CollectionRewards(&CollectionConfig::AccessoryCollectionRewards, quality, getClone,
                             GOLD_PER_NEWLY_COLLECTED_ACCESSORY);
}

List<Shared<RewardItem>> GetAccessoryCollectionRewards(const Shared<AccessoryCollectedData>& accessoryCollectedData,
                                                       bool getClone) {
    return CollectionRewards(&CollectionConfig::AccessoryCollectionRewards, QualityOfCollected(accessoryCollectedData),
                             getClone, GOLD_PER_NEWLY_COLLECTED_ACCESSORY);
}

}  // namespace data::ConfigData
