#include "data/config/combat_queries.h"

#include <array>
#include <string_view>

#include "data/config/query_tools.h"
#include "data/config/weighted_random.h"
#include "data/records/player/other_config.h"
#include "engine/text/strings.h"

namespace data::ConfigData {

namespace {

/// In the order of the race's ability identities. "bootster" is how the item's term is spelt.
constexpr std::array<std::string_view, 16> AbilityKeywords = {
    "blink",      "shield", "rocket", "shockwave", "bazooka", "spike",  "oiltrap",  "electricstorm",
    "nitrosteal", "nitro",  "vacuum", "radar",     "none",    "random", "bootster", "magnet"};

}  // namespace

List<Shared<CombatItemInfo>> GetCombatItemAll() {
    return Root().CombatItemInfos;
}
List<Shared<CombatItemInfo>> GetCombatItemInfos() {
    return GetCombatItemAll();
}
List<Shared<CombatSkillInfo>> GetCombatSkillAll() {
    return Root().CombatSkillInfos;
}
Shared<CombatItemInfo> GetCombatItemInfoById(int id) {
    return FirstWith(GetCombatItemAll(), &CombatItemInfo::Id, id);
}
Shared<CombatSkillInfo> GetCombatSkillInfoById(int id) {
    return FirstWith(GetCombatSkillAll(), &CombatSkillInfo::Id, id);
}
Shared<ItemPassiveEffectInfo> GetItemPassiveEffectInfoById(int id) {
    return FirstWith(Root().ItemPassiveEffectInfos, &ItemPassiveEffectInfo::Id, id);
}

int GetLevelCombatItem(Quality quality) {
    try {
        return Root().Others->AccessoryQualityToCombatItemLevel.GetOrDefault(quality);
    } catch (const Error& error) {
        Log::Info("{}", error.what());
        return 0;
    }
}

int GetCombatSkillIDByIdentityId(int identityId) {
    if (identityId < 0 || identityId >= std::ssize(AbilityKeywords)) return -1;

    const auto keyword = AbilityKeywords[static_cast<std::size_t>(identityId)];
    const auto item = GetCombatItemAll().Find([&](const auto& info) { return Strings::Contains(info->Name, keyword); });
    return item ? item->Id : -1;
}

String GetCombatSkillEnglishName(const Shared<CombatSkillInfo>& skillInfo) {
    if (Strings::Contains(skillInfo->Name, "thunderbolt")) return "Thunderbolt";
    if (Strings::Contains(skillInfo->Name, "meteour")) return "Meteour";
    if (Strings::Contains(skillInfo->Name, "invulnerable")) return "Invulnerable";
    return "NotDefinedYet";
}

BunkerType GetRandomBunkerType(const Dictionary<BunkerType, float>& randomCombatItemRates) {
    return Extensions::DrawFrom(randomCombatItemRates);
}

}  // namespace data::ConfigData
