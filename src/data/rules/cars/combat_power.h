#pragma once

#include <span>

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"

// Combat power is the one number by which cars and accessories are ranked. A car's power is its weighted stats and
// ability levels, times its engine and quality multipliers, plus the power of each accessory that it carries.

namespace data::CombatPowerHelper {

/// 0 for a car that is absent or unknown. With `includeAccessory`, a car that has an instance id adds `accessories`,
/// or those that are fitted to it when the list is null.
int CalculateCombatPower(const Shared<CarData>& carData, const List<Shared<AccessoryData>>& accessories,
                         bool includeAccessory);
/// The same with the car's maximum stats.
int CalculateCombatPowerMax(const Shared<CarData>& carData, const List<Shared<AccessoryData>>& accessories,
                            bool includeAccessory);
/// Adds exactly the listed accessories. `isLocalPlayer` makes no difference.
int CalculateCombatPowerForOtherPlayer(const Shared<CarData>& carData, const List<Shared<AccessoryData>>& accessories,
                                       bool isLocalPlayer = false);

/// 0 for an unknown accessory; -1 when it is absent, or its car model or the weights are.
int CalculateCombatPower(const Shared<AccessoryData>& accessoryData);
/// For an accessory that lacks exactly one stat, its power with that stat at its best; otherwise its power.
int CalculateCombatPowerMax(const Shared<AccessoryData>& accessoryData);
int CalculateAccessoryCombatPower(const List<Shared<AccessoryData>>& accessories);
/// A null list means the accessories that are fitted to the car.
int CalculateAccessoryCombatPower(const Shared<CarData>& carData, const List<Shared<AccessoryData>>& accessories);

/// One stat and its two weights.
struct StatPowerData {
    float WeightType = 0;  ///< For the car's type.
    float Weight = 0;
    float Value = 0;
};
using SpeedPowerData = StatPowerData;
using AccelerationPowerData = StatPowerData;
using DurabilityPowerData = StatPowerData;
using NitroPowerData = StatPowerData;

/// `k1` times the sum of the weighted stats.
float CalculateEnginePower(float k1, SpeedPowerData speed, AccelerationPowerData acceleration,
                           DurabilityPowerData durability, NitroPowerData nitro);

/// A combat skill or item at a level.
struct AbilityPowerData {
    float Weight = 1;
    float Points = 1;
    float Level = 0;
    float Divisor = 1;
};

/// `k2` times the sum of `Weight * Points * Level / Divisor`.
float CalculateAbilitiesPower(float k2, std::span<const AbilityPowerData> abilities);

}  // namespace data::CombatPowerHelper
