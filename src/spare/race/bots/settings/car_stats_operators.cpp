/*
 * Turns a combat power into a car's speed, acceleration, durability and nitro. Each getter
 * multiplies its coefficient by the result of Share, which loads the weights through Init on first
 * use. BotStatsBalanceSetup picks the operators for a type of car.
 */
#include "spare/race/bots/settings/car_stats_operators.h"

#include "data/config/car_queries.h"
#include "engine/core/describe.h"
#include "engine/math/scalar.h"

namespace race {

DESCRIBE(CarStatsOperators, FIELD(CarType), FIELD(Ca), FIELD(Cb), FIELD(Cy), FIELD(Cz));
DESCRIBE(BotStatsBalanceSetup, FIELD(SportCarOperatorPreset), FIELD(PickupCarOperatorPreset),
         FIELD(HyperCarOperatorPreset), FIELD(Others));

void CarStatsOperators::Init() {
    const auto& config = *ConfigData::GetCombatPowerConfig();
    const auto& weights = config.CarIndexWeights;
    K1 = config.CarConst;
    // Other borrows the HyperCar weights. They are copied, so a changed config has no effect until
    // Init runs again.
    _typeWeights = *config.CarTypeWeights[CarType == data::CarType::Other ? data::CarType::HyperCar : CarType];
    _statWeights = {weights.GetOrDefault(StatType::Speed, 1), weights.GetOrDefault(StatType::Acceleration, 10),
                    weights.GetOrDefault(StatType::Durability, 0.5f), weights.GetOrDefault(StatType::Nitro, 10)};
    initialized = true;
}

float CarStatsOperators::Share(int combatPower, float CarIndexWeight::* stat) {
    if (!initialized) Init();

    // Fractions of a point are dropped. With K1 at 10, a power of 1005 gives 100 points; if the
    // type weights add up to 4, a type weight of 2 and a stat weight of 10 then give 100 * 0.5 /
    // 10 / 2 = 2.5.
    const auto points = static_cast<float>(Math::TruncateToInt(static_cast<float>(combatPower) / K1));
    const float total = _typeWeights.Speed + _typeWeights.Acceleration + _typeWeights.Durability + _typeWeights.Nitro;
    return points * (_typeWeights.*stat / total) / _statWeights.*stat / _typeWeights.*stat;
}

Shared<CarStatsOperators> BotStatsBalanceSetup::GetOperatorPreset(CarType carType) const {
    switch (carType) {
        case CarType::HyperCar: return HyperCarOperatorPreset;
        case CarType::Pickup: return PickupCarOperatorPreset;
        case CarType::Sport: return SportCarOperatorPreset;
        // Empty entries in the list are skipped.
        default: return Others.Find([&](const auto& preset) { return preset && preset->CarType == carType; });
    }
}

}  // namespace race
