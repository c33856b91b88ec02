/*
 * Supplies the tuning values of a race: collision and effect data, the rev gauge, nitro offers,
 * enemy cars and the rocket mode settings. Where a race or the battle configuration leaves an
 * optional setting out, a built-in default takes its place. The enemy table is the one result kept
 * between calls, in the shared lookup caches.
 */
#include "data/config/race_tuning_queries.h"

#include "data/config/query_tools.h"
#include "data/records/enums/car_enums.h"
#include "data/records/race/battle_config.h"
#include "data/records/race/mode_configs.h"

namespace data::ConfigData {

namespace {

constexpr float DefaultRocketTimeBonus = 3;
constexpr int RocketItemScore = 2;
constexpr int DefaultBotsAtThreeStars = 3;

Shared<RevConfig> BuiltInRevConfig() {
    using enum CarRevType;
    // Yellow spans the whole gauge from 0 to 6, and the green and red ranges lie inside it.
    const auto gauge = New<CarRevConfig>({
        .CarId = 101,
        .MaxRev = 6,
        .RevRanges = {{Yellow, {0, 6}}, {Green, {3, 5}}, {Red, {5, 6}}},
        .RevSpeed = {{Yellow, 10}, {Green, 5}, {Red, 10}},
    });
    return New<RevConfig>({.CarRevConfigs = {{gauge->CarId, gauge}}, .BonusNitro = 100});
}

}  // namespace

Shared<CollisionData> GetCollisionData() {
    return Root().CollisionData;
}
Shared<EffectDatas> GetMainEffectData() {
    return Root().EffectData;
}
Shared<RevConfig> GetRevConfig() {
    return Pve().RevConfig ? Pve().RevConfig : BuiltInRevConfig();
}

Shared<NitroAds> GetNitroAdsByStage(int mapIndex, int levelIndex) {
    // Only the offer is optional: an unknown race still throws here.
    const auto offer = RaceAt(mapIndex, levelIndex).NitroAds;
    return offer ? offer : New<NitroAds>({.Progress = 50, .Position = 4});
}

Dictionary<int, Shared<CarEnemyInfo>> GetCarEnemyInfos() {
    auto& cache = Caches().EnemyById;
    // An empty table counts as not built, so a call made before a configuration is installed does
    // not block a later fill.
    if (cache.IsEmpty()) {
        for (const auto& enemy : Quietly(GetAllCarEnemyInfos)) {
            // A null record or a repeated id ends the fill: ids 1, 2, 2, 3 leave just 1 and 2.
            if (!enemy || !cache.TryAdd(enemy->Id, enemy)) break;
        }
    }
    return cache;
}

Shared<CarEnemyInfo> GetCarEnemyInfoById(int id) {
    return GetCarEnemyInfos().GetOrDefault(id);
}
List<Shared<CarEnemyInfo>> GetAllCarEnemyInfos() {
    return Pve().CarEnemyInfos;
}

Shared<CombatItemInfo> GetCombatItemInfo_RocketMode(const Shared<RaceLevel>& raceLevel, int itemId) {
    return FirstWith(MemberOf(raceLevel->RocketModeConfig, &RocketModeConfig::CombatItemOverride), &CombatItemInfo::Id,
                     itemId);
}

float GetTimeBonus_RocketMode(const Shared<RaceLevel>& raceLevel, int itemId) {
    const auto bonuses = MemberOf(raceLevel->RocketModeConfig, &RocketModeConfig::RocketTimeBonus);
    const auto entry = FirstWith(bonuses, &RocketTimeBonus::ItemId, itemId);
    // The default applies only when the item has no entry; a configured bonus of 0 is kept.
    return entry ? static_cast<float>(entry->Bonus) : DefaultRocketTimeBonus;
}

int GetItemScore_RocketMode(const Shared<RaceLevel>& /*raceLevel*/, int /*itemId*/) {
    return RocketItemScore;
}

int BotAmountWhen3Star(const Shared<RaceLevel>& raceLevel) {
    const int amount = MemberOf(raceLevel->RocketModeConfig, &RocketModeConfig::BotSpawnWhen3Star);
    // Here 0 means not configured, so a race cannot ask for zero bots this way.
    return amount != 0 ? amount : DefaultBotsAtThreeStars;
}

}  // namespace data::ConfigData
