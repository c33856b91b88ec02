/*
 * Works out the percentage for each item that a car owns, then rolls for one of them. The items
 * lie in four lists by kind, which SplitByKind writes to the car's blackboard and OwnedBy reads
 * back, so the lists have to be there before a car's odds are calculated. CalculateAbilityPercent
 * hands the shares of items not owned to those that are, and Roll turns the result into an item of
 * the list it is given. GetAbility skips the calculation and rolls on odds already on the
 * blackboard.
 */
#include "race/items/ability_core.h"

#include <algorithm>
#include <optional>

#include "data/records/enums/combat_items.h"
#include "engine/math/random.h"
#include "race/blackboard/game_world.h"
#include "race/items/ability_center.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

namespace AbilityCore {
namespace {

struct KindRow {
    Kind Members;
    TypedKey<Abilities> Key;
};

// Entry n of an OwnedByKind belongs to row n here, so both are walked with one index.
constexpr std::array<KindRow, 4> KindRows{{{SpeedAbility, BlackboardKeys::SpeedAbility},
                                           {DefenseAbility, BlackboardKeys::DefenseAbility},
                                           {ActiveAtkAbility, BlackboardKeys::ActiveAttackAbility},
                                           {PassiveAtkAbility, BlackboardKeys::PassiveAttackAbility}}};

/// The share of a kind without a list is lost, while that of an empty one goes to the others.
using OwnedByKind = std::array<std::optional<Abilities>, KindRows.size()>;

Shared<Ability> FindById(const Abilities& abilities, Ability::Identity id) {
    return abilities.Find([&](const auto& ability) { return ability && ability->Id == id; });
}

// Fills the entry of each kind, if need be with an empty list, so no share is lost as it can be
// with OwnedBy.
OwnedByKind Split(const Abilities& abilities) {
    OwnedByKind owned;
    std::ranges::transform(KindRows, owned.begin(), [&](const KindRow& kind) {
        return abilities.Where(
            [&](const auto& ability) { return ability && std::ranges::count(kind.Members, ability->Id) > 0; });
    });
    return owned;
}

// A key that the blackboard lacks leaves its entry unset, and that kind then takes no part in the
// odds.
OwnedByKind OwnedBy(Weak<BaseCarController> car) {
    OwnedByKind owned;
    std::ranges::transform(KindRows, owned.begin(),
                           [&](const KindRow& kind) { return car->Data().TryGetValue(kind.Key); });
    return owned;
}

float MissingShare(const ItemOdds& table, const Kind& members, const Abilities& owned) {
    float share = 0;
    for (const auto id : members) {
        if (!FindById(owned, id)) share += table.GetOrDefault(id);
    }
    return share;
}

// Suppose the table has Blink 20, Magnet 10, Shield 30 and Rocket 40, and the car owns Blink,
// StealNitro and Shield, with empty lists for both attack kinds. Rocket's 40 is free and is halved
// between the two present kinds. Blink gets 10/2 + 20 + 40/2/2 = 35, StealNitro 5 + 0 + 10 = 15
// and Shield 0 + 30 + 20 = 50, again 100 in all.
ItemOdds CalculateAbilityPercent(const ItemOdds& table, const OwnedByKind& owned) {
    if (table.IsEmpty()) return nullptr;

    float free = 0;
    float presentKinds = 0;
    for (std::size_t kind = 0; kind < owned.size(); ++kind) {
        if (!owned[kind]) continue;
        if (owned[kind]->IsEmpty()) {
            free += MissingShare(table, KindRows[kind].Members, {});
        } else {
            ++presentKinds;
        }
    }

    auto odds = ItemOdds::New();
    for (std::size_t kind = 0; kind < owned.size(); ++kind) {
        const auto abilities = owned[kind].value_or(nullptr);
        const auto count = static_cast<float>(abilities.Count());
        const float missing = MissingShare(table, KindRows[kind].Members, abilities);
        // With an empty list this loop does not run, so neither count nor presentKinds is a
        // divisor while it is 0.
        for (const auto& ability : abilities) {
            odds.GetOrAdd(ability->Id) +=
                missing / count + table.GetOrDefault(ability->Id) + free / presentKinds / count;
        }
    }
    return odds;
}

Shared<Ability> Roll(const ItemOdds& odds, const Abilities& among, Ability::Identity fallback) {
    // Only null odds end here. Odds without entries go on to the fallback.
    if (odds.IsNull()) return nullptr;

    const float roll = engine::Random::Value();
    float sum = 0;
    for (const auto& [id, percent] : odds) {
        sum += percent / 100;
        // Each item covers a stretch as wide as its share: with 50, 35 and 15, a roll of 0.6
        // passes 0.5 and stops at 0.85, the second. The order of the entries does not change the
        // chances.
        if (sum > roll) return FindById(among, id);
    }
    // Reached when the shares add up to no more than the roll, through rounding or because a kind
    // without a list lost its share.
    return FindById(among, fallback);
}

ItemOdds CampaignTable(int rank) {
    return AbilityCenter::Instance()->ItemRatioNormalMode.GetOrDefault(rank);
}

}  // namespace

bool IsItem(Ability::Identity id) {
    // An id of 0 stands for no item, so a design record with that id would not count as one.
    return ConfigurationId(id) != 0;
}

int ConfigurationId(Ability::Identity id) {
    const auto* const item = FindCombatItem(id);
    return item ? item->Id : 0;
}

CombatItemType ConvertToCombatItemType(Ability::Identity id) {
    const auto* const item = FindCombatItem(id);
    return item ? item->Type : CombatItemType::None;
}

void SplitByKind(Weak<BaseCarController> car) {
    const auto abilities = car->Data().TryGetValue(BlackboardKeys::Abilities);
    // Without an item list the lists by kind stay as they were. Otherwise all four are written, so
    // a kind that the car no longer has is emptied.
    if (!abilities) return;

    const auto owned = Split(*abilities);
    for (std::size_t kind = 0; kind < owned.size(); ++kind)
        car->Data().SetValue(KindRows[kind].Key, owned[kind].value_or(nullptr));
}

Abilities GetListCarItem(Weak<BaseCarController> car) {
    auto items = Abilities::New();
    for (const auto& kind : KindRows) items.AddRange(car->Data().GetValue(kind.Key));
    return items;
}

Abilities GetListAbilityFromListItemBox(const List<ItemBox>& boxes) {
    return boxes.Select([](const ItemBox& box) { return New<Ability>(box.Id, box.Level); });
}

ItemOdds CalculateFinalRatioAbilities(Weak<BaseCarController> car, int rank) {
    return CalculateAbilityPercent(CampaignTable(rank), OwnedBy(car));
}

ItemOdds CalculateFinalBotRatioAbilities(Weak<BaseCarController> car, int rank) {
    const auto rates = GameWorldBlackboard::GetBotItemRates();
    return rates.HasIndex(rank) ? CalculateAbilityPercent(rates[rank].RatioItem, OwnedBy(car)) : nullptr;
}

ItemOdds CalculateFinalRatioAbilitiesPvP(Weak<BaseCarController> car, const ItemOdds& table) {
    return CalculateAbilityPercent(table, OwnedBy(car));
}

Shared<Ability> GetAbility(Weak<BaseCarController> car) {
    const int rank = GetVehicleRank(car);
    const auto odds = car->Data().GetValue(BlackboardKeys::FinalRatioAbilities);
    // The odds were stored earlier but the item is sought among the car's present ones, so one
    // that has left the list since then gives null.
    return odds.HasIndex(rank) ? Roll(odds[rank], car->Data().GetValue(BlackboardKeys::Abilities), Blink) : nullptr;
}

Shared<Ability> GetAbilityTypeNew(Weak<BaseCarController> car) {
    // A roll that no share covers falls to Magnet here, and to Blink in the other two rolls.
    return Roll(CalculateFinalRatioAbilities(car, GetVehicleRank(car)), GetListCarItem(car), Magnet);
}

Shared<Ability> GetAbilityWithListItemCustom(Weak<BaseCarController> car, const Abilities& abilities) {
    // The car supplies only its rank; the kinds are split from the given items, and its own lists
    // are neither read nor changed.
    return Roll(CalculateAbilityPercent(CampaignTable(GetVehicleRank(car)), Split(abilities)), abilities, Blink);
}

int GetVehicleRank(Weak<BaseCarController> car) {
    return car->Data().TryGetValue(BlackboardKeys::Rank).value_or(-1);
}

int NumberOfVehicles() {
    if (const auto vehicles = GameWorld::Data().TryGetValue(BlackboardKeys::Vehicles)) return vehicles->Count();

    Log::Warning("Can't get vehicles list");
    // Keeps a missing list apart from an empty one, which gives 0.
    return -1;
}

}  // namespace AbilityCore

}  // namespace race
