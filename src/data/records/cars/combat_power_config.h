#pragma once

#include "data/records/enums/car_enums.h"
#include "data/records/record.h"

namespace data {

/// What each stat weighs for one car type.
struct CarIndexWeight {
    DESCRIBED(CarIndexWeight);

    float Speed{};
    float Acceleration{};
    float Durability{};
    float Nitro{};
};

/// The constants of the combat-power rating.
struct CombatPowerConfig {
    DESCRIBED(CombatPowerConfig);

    float CarConst{};                               ///< The factor of the weighted stats.
    float SkillItemConst{};                         ///< The factor of the skill's and the items' share.
    Dictionary<StatType, float> CarIndexWeights{};  ///< Null means the default weights.
    Dictionary<CarType, Shared<CarIndexWeight>> CarTypeWeights{};
};

}  // namespace data
