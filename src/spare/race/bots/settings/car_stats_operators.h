#pragma once

#include "data/records/cars/combat_power_config.h"
#include "data/records/enums/car_enums.h"
#include "engine/core/asset.h"
#include "engine/core/list.h"
#include "race/layer.h"

namespace race {

/// Shares a combat power out into the four stats of one type of car, by the design's weights.
struct CarStatsOperators {
    DESCRIBED(CarStatsOperators);

    /// Reads the weights; the first stat that is asked for does so by itself. Throws when the type has none.
    void Init();
    float GetSpeed(int combatPower) { return Ca * Share(combatPower, &CarIndexWeight::Speed); }
    float GetAcceleration(int combatPower) { return Cb * Share(combatPower, &CarIndexWeight::Acceleration); }
    float GetDurability(int combatPower) { return Cy * Share(combatPower, &CarIndexWeight::Durability); }
    float GetNitro(int combatPower) { return Cz * Share(combatPower, &CarIndexWeight::Nitro) * 0.25f; }

    data::CarType CarType = data::CarType::Sport;
    // The coefficients of speed, acceleration, durability and nitro.
    float Ca = 1;
    float Cb = 0.75f;
    float Cy = 0.5f;
    float Cz = 1;

private:
    float Share(int combatPower, float CarIndexWeight::* stat);

    bool initialized = false;
    float K1 = 1;  ///< Combat power for each point of a stat.
    CarIndexWeight _typeWeights;
    CarIndexWeight _statWeights;
};

/// Bots' stats from a combat power. Races use `BotStatsBalanceSetupV2` instead.
class BotStatsBalanceSetup : public Asset {
public:
    DESCRIBED(BotStatsBalanceSetup);

    /// Absent for a type that has none.
    Shared<CarStatsOperators> GetOperatorPreset(CarType carType) const;

    Shared<CarStatsOperators> SportCarOperatorPreset;
    Shared<CarStatsOperators> PickupCarOperatorPreset;
    Shared<CarStatsOperators> HyperCarOperatorPreset;
    List<Shared<CarStatsOperators>> Others;
};

}  // namespace race
