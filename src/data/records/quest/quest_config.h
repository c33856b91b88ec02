#pragma once

#include "data/records/record.h"

namespace data {

struct MileStoneQuestConfigItem;
struct QuestConfigItem;
struct QuestUnlockCondition;
struct RewardItem;

/// The kind of action that a quest counts. The numbers are stored, so new ones go last.
enum class QuestKeyType : std::int32_t {
    None,
    FinishRace,
    WinNormalMode,
    WinNonLinearMode,
    UseItemRandom,
    UseNitro,
    CarDecoration,
    UpgradeAccessory,
    UpgradeCar,
    CarDisplayShowroom,
    MarketTransaction,
    OpenChestFreeShop,
    OpenChestNonLinear,
    BuyEnergy,
    Login,
    SendMessageChat,
    WatchAdsReward,
    OpenChest,
    UseItem,
};
DESCRIBED_ENUM(QuestKeyType);

/// The daily and weekly quests, and their milestones.
struct QuestConfig {
    DESCRIBED(QuestConfig);

    List<Shared<QuestConfigItem>> DailyQuestConfigItems{};
    List<Shared<QuestConfigItem>> WeeklyQuestConfigItems{};
    List<Shared<MileStoneQuestConfigItem>> MilestoneDailyQuests{};
    List<Shared<MileStoneQuestConfigItem>> MilestoneWeeklyQuests{};
};

struct QuestConfigItem {
    DESCRIBED(QuestConfigItem);

    int QuestId{};  ///< Unique among the daily or the weekly ones.
    int TargetAmount{};
    int Score{};  ///< What it adds towards the milestones once claimed.
    int KeyID{};  ///< The mission, a `QuestKeyType`.
    bool CanSkip{};
    int TargetType{};  ///< The kind of item that the mission names, or 0.
    int TargetID{};
    int RandomGroupID{};  ///< Unless 0, it is only offered when the server assigns it.
    Shared<data::QuestUnlockCondition> QuestUnlockCondition{};
};

/// What keeps a quest locked.
struct QuestUnlockCondition {
    DESCRIBED(QuestUnlockCondition);

    int RaceID{};  ///< The campaign stage to reach, from 1.
};

/// The reward for a total score of claimed quests.
struct MileStoneQuestConfigItem {
    DESCRIBED(MileStoneQuestConfigItem);

    int ID{};
    int Score{};
    List<Shared<RewardItem>> Rewards{};
};

}  // namespace data
