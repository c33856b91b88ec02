#include "race/session/preparation/bot_rules.h"

#include "common/collections/random_picks.h"
#include "data/config/campaign_queries.h"
#include "data/config/race_tuning_queries.h"
#include "data/records/enums/combat_items.h"
#include "data/records/race/car_enemy.h"
#include "data/records/race/race_level.h"
#include "data/rules/cars/net_vehicle_info_support.h"
#include "engine/core/log.h"
#include "engine/text/strings.h"
#include "race/session/race_level_utilities.h"
#include "services/race/game_static.h"

namespace race::BotRules {

Shared<CarEnemyInfo> FindEnemy(int id) {
    const auto enemy = ConfigData::GetCarEnemyInfoById(id);
    if (!enemy) Log::Error("Can't find enemy info by id {}", id);
    return enemy;
}

bool HasBaseStats(const CarEnemyInfo& enemy) {
    if (!enemy.BaseIndex) Log::Error("enemy info with id {} doesn't have base index", enemy.Id);
    return static_cast<bool>(enemy.BaseIndex);
}

List<String> GetRandomAccessory(const Dictionary<AccessoryType, List<String>>& accessories) {
    const List<String> models{std::vector<String>(AccessorySlotCount)};
    for (const auto& [type, choices] : accessories.Entries().OrderBy([](const auto& entry) { return entry.first; })) {
        if (type != AccessoryType::None) models[AccessorySlot(type)] = Helper::Random(choices);
    }
    return models;
}

int DrawBodySurface(const List<int>& surfaceIds, std::set<int>& taken) {
    const auto colourOf = [](int id) { return id % 100; };
    const auto free = surfaceIds.Where([&](int id) { return !taken.contains(colourOf(id)); });
    const int id = Helper::Random(free.IsEmpty() ? surfaceIds : free);
    taken.insert(colourOf(id));
    return id;
}

CarType BaseModel2Category(std::string_view model) {
    if (Strings::Contains(model, "Sport")) return CarType::Sport;
    if (Strings::Contains(model, "Pickup")) return CarType::Pickup;
    return Strings::Contains(model, "Hyper") ? CarType::HyperCar : CarType::Other;
}

int GetVehicleLevel() {
    const auto level = ConfigData::GetRaceLevel(GameStatic::Stage().Map, GameStatic::Stage().Level);
    return Random::Range(1, level->BotSkillLevel + 1);
}

List<Shared<Ability>> GetSpawnAbilities() {
    const auto items = RaceLevelUtilities::CurrentRaceLevel()->BotSpawnItems;
    if (items.IsEmpty() || items[0]->ItemId == 0) return nullptr;

    return items.Select([](const auto& item) {
        return New<Ability>(NetVehicleInfoSupport::GetId(item->ItemId), Random::Range(0, item->Level));
    });
}

List<Shared<Ability>> GetBotAbilities() {
    const auto own = GetSpawnAbilities();
    return own.IsNull() ? GetAbilitiesBotPvP(1, MaxAbilityLevel + 1) : own;
}

List<Shared<Ability>> GetAbilitiesBotPvP(int levelMin, int levelMax) {
    const int lowest = levelMin > 0 ? levelMin - 1 : levelMin;
    auto abilities = List<Shared<Ability>>::New();
    for (const auto& item : CombatItems)
        abilities.Add(New<Ability>(item.Identity, engine::Random::Range(lowest, levelMax)));
    return abilities;
}

}  // namespace race::BotRules
