#pragma once

#include <set>

#include "race/session/preparation/vehicle_information.h"

namespace data {
struct CarEnemyInfo;
}

/// How a bot's looks, items and level are drawn, for the selected race.
namespace race::BotRules {

/// Absent, with an error, when the design has none.
Shared<CarEnemyInfo> FindEnemy(int id);
/// Logs an error when it has none.
bool HasBaseStats(const CarEnemyInfo& enemy);

/// A model for each slot that the map has a list for.
List<String> GetRandomAccessory(const Dictionary<AccessoryType, List<String>>& accessories);
/// Avoids the colours in `taken` as long as there is another, and adds its own to them.
int DrawBodySurface(const List<int>& surfaceIds, std::set<int>& taken);
CarType BaseModel2Category(std::string_view model);

int GetVehicleLevel();
/// The race's own items for bots; null when it lists none.
List<Shared<Ability>> GetSpawnAbilities();
/// Those, or else the twelve usual ones.
List<Shared<Ability>> GetBotAbilities();
/// The twelve usual items, at levels between these two as players count them.
List<Shared<Ability>> GetAbilitiesBotPvP(int levelMin, int levelMax);

}  // namespace race::BotRules
