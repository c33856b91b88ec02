#pragma once

#include <utility>

#include "data/records/chests/battle_chest.h"
#include "data/records/chests/chest_config.h"
#include "data/records/chests/chest_reward.h"
#include "data/records/chests/gacha_config.h"
#include "data/records/enums/car_enums.h"

namespace data::ConfigData {

Shared<ChestConfig> GetChestConfig();

// For an unknown chest, or without a configuration, these give an absent record or empty text.

/// An unknown id logs an error.
Shared<ChestItem> GetChestItemById(const String& chestId);
/// An unknown id logs an error.
String GetChestSpriteName(const String& chestId);
String GetChestNameByChestID(const String& chestID);
List<Shared<ChestReward>> GetDefaultRewardItems(const String& chestId);
Shared<GachaConfig> GetGachaConfigByChestId(const String& chestId);

// For an unknown chest these throw.

Dictionary<Quality, float> GetCarUnlockRateByQuality(const String& chestId);
Dictionary<Quality, float> GetAccessoryUnlockRateByQuality(const String& chestId);
/// The rarest quality that the chest can give, or `None`.
Quality GetHighestQualityCarChestById(const String& chestId);
Quality GetHighestQualityAccessoryChestById(const String& chestId);
int GetRequiredAttemptsForHighestQuality(const String& chestId);
int GetRequiredAttemptsForSpecialReward(const String& chestId);

// Families. Without a configuration they are empty.

List<String> GetCarChestIds();
List<String> GetAccessoryChestIds();
List<String> GetFreeChestInShopIds();
List<String> GetChestFreeOtherIds();
List<String> GetBannerChestIds();
/// An empty id is in no list.
bool IsChestInList(const String& chestId, const List<String>& chestList);
bool IsCarChest(const String& chestId);
bool IsAccessoryChest(const String& chestId);
bool IsFreeChestInShop(const String& chestId);
bool IsFreeChestOther(const String& chestId);
bool IsFreeChest(const String& chestId);
bool IsBannerChest(const String& chestId);
bool IsShowroomChest(const String& chestId);

// Battle chests.

/// Absent without a configuration.
Shared<BattleChestConfig> GetBattleChestConfig();
int GetRequiredWinsByDifficulty(int indexDifficulty);
/// The first two chests that a non-linear map can grant at the difficulty.
std::pair<String, String> GetBattleChestRewardIdExtendVer1(int mapIndex, int difficulty);
/// The first and the last chest of the car tier that lists `chestId`; two empty texts when none does.
std::pair<String, String> GetBattleChestRewardIdExtendVer2(const String& chestId, int difficulty);
/// The second chest that a non-linear map can grant at the difficulty.
String GetBattleChestRewardId(int mapIndex, int difficulty);

}  // namespace data::ConfigData
