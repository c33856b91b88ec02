/*
 * Gives the quest tables their wire numbers. Daily and weekly quests share one item type but have
 * milestone lists of their own.
 */
#include "data/records/quest/quest_config.h"

#include "data/records/values/reward_item.h"
#include "data/wire/describe_record.h"

namespace data {

// Names keep the order of the enum, which counts from None at 0, so a KeyID of 5 means UseNitro.
DESCRIBE_ENUM(QuestKeyType, None, FinishRace, WinNormalMode, WinNonLinearMode, UseItemRandom, UseNitro, CarDecoration,
              UpgradeAccessory, UpgradeCar, CarDisplayShowroom, MarketTransaction, OpenChestFreeShop,
              OpenChestNonLinear, BuyEnergy, Login, SendMessageChat, WatchAdsReward, OpenChest, UseItem);

DESCRIBE(QuestConfig, WIRE(1, DailyQuestConfigItems), WIRE(2, WeeklyQuestConfigItems), WIRE(3, MilestoneDailyQuests),
         WIRE(4, MilestoneWeeklyQuests));
// KeyID is a plain int here, not a QuestKeyType, so comparing it with the enum takes a cast.
DESCRIBE(QuestConfigItem, WIRE(1, QuestId), WIRE(2, TargetAmount), WIRE(3, Score), WIRE(4, KeyID), WIRE(5, CanSkip),
         WIRE(6, TargetType), WIRE(7, TargetID), WIRE(8, RandomGroupID), WIRE(9, QuestUnlockCondition));
DESCRIBE(QuestUnlockCondition, WIRE(1, RaceID));
DESCRIBE(MileStoneQuestConfigItem, WIRE(1, ID), WIRE(2, Score), WIRE(3, Rewards));

}  // namespace data
