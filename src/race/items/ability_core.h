#pragma once

#include <initializer_list>

#include "data/records/enums/combat_item_type.h"
#include "engine/core/list.h"
#include "race/items/item_rates.h"

namespace race {

/// The kinds of item, and the odds of getting each. A car's odds are a base table of its rank, in which the shares of
/// the items that it does not own are spread over those that it does.
namespace AbilityCore {

using Abilities = List<Shared<Ability>>;
using Kind = std::initializer_list<Ability::Identity>;
using enum Ability::Identity;

constexpr int MaxLevel = 9;
constexpr Kind SpeedAbility{Blink, StealNitro, Magnet};
constexpr Kind DefenseAbility{Shield, Radar, Vacuum};
constexpr Kind ActiveAtkAbility{Rocket, Bazooka, Shockwave};
constexpr Kind PassiveAtkAbility{Spike, Storm, Oil};

/// Whether a car can hold it.
bool IsItem(Ability::Identity id);
/// The id of the item's design record; 0 for what is no item.
int ConfigurationId(Ability::Identity id);
CombatItemType ConvertToCombatItemType(Ability::Identity id);

/// Writes the car's list of each kind to its blackboard, if that holds its items.
void SplitByKind(Weak<BaseCarController> car);
/// All of these lists in one.
Abilities GetListCarItem(Weak<BaseCarController> car);
/// The levels are taken as they stand.
Abilities GetListAbilityFromListItemBox(const List<ItemBox>& boxes);

// The car's own odds. Each is null when there is no base table.
ItemOdds CalculateFinalRatioAbilities(Weak<BaseCarController> car, int rank);
ItemOdds CalculateFinalBotRatioAbilities(Weak<BaseCarController> car, int rank);
ItemOdds CalculateFinalRatioAbilitiesPvP(Weak<BaseCarController> car, const ItemOdds& table);

// Rolls. Each is absent when the rank has no odds, or the roll falls to an item that is not there.
/// One of the car's own items, by the odds that it has cached for its rank.
Shared<Ability> GetAbility(Weak<BaseCarController> car);
/// The same, by the campaign's odds as they are now.
Shared<Ability> GetAbilityTypeNew(Weak<BaseCarController> car);
/// One of the given items, by the campaign's odds.
Shared<Ability> GetAbilityWithListItemCustom(Weak<BaseCarController> car, const Abilities& abilities);

/// 0 for the leader, and -1 before the standings have placed it.
int GetVehicleRank(Weak<BaseCarController> car);
/// -1 when the race has no list of cars.
int NumberOfVehicles();

}  // namespace AbilityCore

}  // namespace race
