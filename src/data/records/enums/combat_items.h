#pragma once

#include <algorithm>
#include <iterator>

#include "data/records/enums/ability_identity.h"
#include "data/records/enums/combat_item_type.h"

namespace data {

/// What a combat item is called in a race, in the design and in the menus. A new item is a row; docs/race.md has the
/// rest.
struct CombatItem {
    AbilityIdentity Identity;
    int Id;  ///< In the design.
    CombatItemType Type;
};

constexpr CombatItem CombatItems[] = {
    {AbilityIdentity::Blink, 1, CombatItemType::Blink},
    {AbilityIdentity::Shield, 2, CombatItemType::Shield},
    {AbilityIdentity::Rocket, 3, CombatItemType::Rocket},
    {AbilityIdentity::Shockwave, 4, CombatItemType::Shockwave},
    {AbilityIdentity::Bazooka, 5, CombatItemType::Bazooka},
    {AbilityIdentity::Spike, 6, CombatItemType::Mine},
    {AbilityIdentity::Oil, 7, CombatItemType::Oil},
    {AbilityIdentity::Storm, 8, CombatItemType::Electric},
    {AbilityIdentity::Vacuum, 9, CombatItemType::Vacuum},
    {AbilityIdentity::StealNitro, 10, CombatItemType::StealNitro},
    {AbilityIdentity::Magnet, 11, CombatItemType::Magnet},
    {AbilityIdentity::Radar, 12, CombatItemType::Radar},
};

/// Null for what is no combat item.
constexpr const CombatItem* FindCombatItem(AbilityIdentity identity) {
    const auto* const row = std::ranges::find(CombatItems, identity, &CombatItem::Identity);
    return row == std::end(CombatItems) ? nullptr : row;
}
constexpr const CombatItem* FindCombatItem(int id) {
    const auto* const row = std::ranges::find(CombatItems, id, &CombatItem::Id);
    return row == std::end(CombatItems) ? nullptr : row;
}

}  // namespace data
