#pragma once

#include "data/records/accessories/accessory.h"
#include "data/records/combat/combat_info.h"
#include "data/records/enums/car_enums.h"
#include "data/records/enums/combat_enums.h"

namespace data::ConfigData {

List<Shared<CombatItemInfo>> GetCombatItemAll();
List<Shared<CombatItemInfo>> GetCombatItemInfos();
List<Shared<CombatSkillInfo>> GetCombatSkillAll();
Shared<CombatItemInfo> GetCombatItemInfoById(int id);
Shared<CombatSkillInfo> GetCombatSkillInfoById(int id);
Shared<ItemPassiveEffectInfo> GetItemPassiveEffectInfoById(int id);

/// The combat-item level that an accessory of this quality carries; 0 when none is configured.
int GetLevelCombatItem(Quality quality);
/// The id of the first combat item whose name holds the keyword of a race ability, or -1. "nitro" is also part of
/// "nitrosteal", so the nitro item has to be listed first.
int GetCombatSkillIDByIdentityId(int identityId);
/// The skill's name in analytics.
String GetCombatSkillEnglishName(const Shared<CombatSkillInfo>& skillInfo);
/// Draws by weight.
BunkerType GetRandomBunkerType(const Dictionary<BunkerType, float>& randomCombatItemRates);

}  // namespace data::ConfigData
