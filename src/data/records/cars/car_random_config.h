#pragma once

#include "data/records/enums/car_enums.h"
#include "data/records/enums/combat_enums.h"
#include "data/records/record.h"

namespace data {

/// How the combat items of a new car are drawn: a bunker by weight, then an item from its pool.
struct RandomCombatItemConfig {
    DESCRIBED(RandomCombatItemConfig);

    Dictionary<BunkerType, List<int>> BunkerCombatItemIds{};
    Dictionary<BunkerType, float> RandomCombatItemRates{};
    int TotalCombatItem{};
};

/// The odds for a generated car. The root's record gives the quality, each car's own the items.
struct CarRandomConfig {
    DESCRIBED(CarRandomConfig);

    Dictionary<Quality, float> CarQualityRate{};  ///< Weights.
    Shared<data::RandomCombatItemConfig> RandomCombatItemConfig{};
    Dictionary<int, List<int>> MapIdOwnedFragment{};
};

}  // namespace data
