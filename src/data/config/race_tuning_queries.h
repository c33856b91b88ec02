#pragma once

#include "data/records/combat/combat_info.h"
#include "data/records/combat/effect_datas.h"
#include "data/records/race/car_enemy.h"
#include "data/records/race/handling.h"
#include "data/records/race/nitro_item.h"
#include "data/records/race/race_level.h"

namespace data::ConfigData {

Shared<CollisionData> GetCollisionData();
Shared<EffectDatas> GetMainEffectData();
/// The rev gauge at the start; a built-in one when the battle configuration has none.
Shared<RevConfig> GetRevConfig();
/// A race that has none offers nitro from half way, in fourth place or worse.
Shared<NitroAds> GetNitroAdsByStage(int mapIndex, int levelIndex);

/// Never throws: it holds the enemies up to the first repeated id, and none without a configuration.
Dictionary<int, Shared<CarEnemyInfo>> GetCarEnemyInfos();
Shared<CarEnemyInfo> GetCarEnemyInfoById(int id);
List<Shared<CarEnemyInfo>> GetAllCarEnemyInfos();

// Rocket mode. A race without its settings gets the defaults.

/// The race's own version of an item, if it has one.
Shared<CombatItemInfo> GetCombatItemInfo_RocketMode(const Shared<RaceLevel>& raceLevel, int itemId);
/// In seconds.
float GetTimeBonus_RocketMode(const Shared<RaceLevel>& raceLevel, int itemId);
int GetItemScore_RocketMode(const Shared<RaceLevel>& raceLevel, int itemId);
int BotAmountWhen3Star(const Shared<RaceLevel>& raceLevel);

}  // namespace data::ConfigData
