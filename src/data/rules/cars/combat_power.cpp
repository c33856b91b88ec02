#include "data/rules/cars/combat_power.h"

#include <algorithm>
#include <array>
#include <vector>

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/combat_queries.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_base_index.h"
#include "data/records/cars/combat_power_config.h"
#include "data/records/enums/car_enums.h"
#include "data/rules/cars/car_stats.h"
#include "data/rules/cars/rule_sources.h"
#include "engine/math/scalar.h"

namespace data::CombatPowerHelper {

namespace {

float StatPart(const CombatPowerConfig& config, CarType carType, const CarBaseIndex& stats) {
    // What the configuration leaves out weighs as by default, so that a screen still has a number to show.
    const auto weight = [&](StatType stat, float byDefault) {
        return config.CarIndexWeights.GetOrDefault(stat, byDefault);
    };
    const auto configured = config.CarTypeWeights.GetOrDefault(carType);
    const auto ofType = configured ? *configured : CarIndexWeight{1, 1, 1, 1};
    return CalculateEnginePower(config.CarConst, {ofType.Speed, weight(StatType::Speed, 1), stats.Speed},
                                {ofType.Acceleration, weight(StatType::Acceleration, 10), stats.Acceleration},
                                {ofType.Durability, weight(StatType::Durability, 0.5f), stats.Durable},
                                {ofType.Nitro, weight(StatType::Nitro, 10), stats.Nitro});
}

template <class Info>
AbilityPowerData AbilityAt(const Shared<Info>& info, int level) {
    if (!info) return {.Level = static_cast<float>(level)};
    return {info->WeightIndex, info->CPPoint, static_cast<float>(level), info->WeightDiff != 0 ? info->WeightDiff : 1};
}

std::vector<AbilityPowerData> AbilitiesOf(const CarData& owned, const Car& design) {
    const auto upgrade = owned.Level > 1 ? design.GetCarUpgradeInfo(owned.Level) : nullptr;
    const int skillLevel = upgrade ? upgrade->UpgradeCombatSkillLevel : std::min(owned.Level, 1);

    std::vector abilities{AbilityAt(ConfigData::GetCombatSkillInfoById(design.CombatSkillId), skillLevel)};
    for (const auto& item : owned.CombatItemLevels)
        abilities.push_back(AbilityAt(ConfigData::GetCombatItemInfoById(item->CombatItemId), item->Level));
    return abilities;
}

bool CanRate(const Shared<CarData>& car) {
    return car && ConfigData::GetCombatPowerConfig() && ConfigData::GetCarById(car->Id);
}

int RateCar(const CarData& owned, const CarBaseIndex& stats, int accessoryPower) {
    const auto config = ConfigData::GetCombatPowerConfig();
    const auto design = ConfigData::GetCarById(owned.Id);
    const float parts = StatPart(*config, design->Type, stats) +
                        CalculateAbilitiesPower(config->SkillItemConst, AbilitiesOf(owned, *design));
    const float power =
        ConfigData::GetEnginePowerMultiplier(design->Id) * parts * ConfigData::QualityCPMultiplier(owned.Quality);
    return Math::RoundToInt(power + static_cast<float>(accessoryPower));
}

int CarriedPower(const Shared<CarData>& car, const List<Shared<AccessoryData>>& accessories, bool includeAccessory) {
    return includeAccessory && !car->InstanceID.IsNullOrEmpty() ? CalculateAccessoryCombatPower(car, accessories) : 0;
}

CarBaseIndex BareStatsOf(const Shared<CarData>& car) {
    return *TUtilitis::GetCarIndexExtend(car, nullptr, false);
}

}  // namespace

int CalculateCombatPower(const Shared<CarData>& carData, const List<Shared<AccessoryData>>& accessories,
                         bool includeAccessory) {
    if (!CanRate(carData)) return 0;
    return RateCar(*carData, BareStatsOf(carData), CarriedPower(carData, accessories, includeAccessory));
}

int CalculateCombatPowerMax(const Shared<CarData>& carData, const List<Shared<AccessoryData>>& accessories,
                            bool includeAccessory) {
    if (!CanRate(carData)) return 0;

    const auto stats = carData->GetCarMaxIndexValue(ConfigData::GetCarById(carData->Id));
    return RateCar(*carData, *stats, CarriedPower(carData, accessories, includeAccessory));
}

int CalculateCombatPowerForOtherPlayer(const Shared<CarData>& carData, const List<Shared<AccessoryData>>& accessories,
                                       bool /*isLocalPlayer*/) {
    if (!CanRate(carData)) return 0;
    return RateCar(*carData, BareStatsOf(carData), CalculateAccessoryCombatPower(accessories));
}

int CalculateCombatPower(const Shared<AccessoryData>& accessoryData) {
    if (!accessoryData) return -1;

    const auto design = ConfigData::GetAccessoryById(accessoryData->itemId);
    if (!design) return 0;

    const auto car = ConfigData::GetCarById(design->CarId);
    const auto config = ConfigData::GetCombatPowerConfig();
    if (!car || !config) return -1;

    const auto added = design->GetAccessoryIndex(accessoryData);
    const CarBaseIndex stats{.Speed = added->Speed,
                             .Acceleration = added->Acceleration,
                             .Nitro = added->NitroTime,
                             .Durable = added->Durable};
    const std::array item{AbilityAt(ConfigData::GetCombatItemInfoById(accessoryData->combatItemId),
                                    ConfigData::GetLevelCombatItem(design->Quality))};
    return Math::RoundToInt(StatPart(*config, car->Type, stats) +
                            CalculateAbilitiesPower(config->SkillItemConst, item));
}

int CalculateCombatPowerMax(const Shared<AccessoryData>& accessoryData) {
    const int power = CalculateCombatPower(accessoryData);
    if (!accessoryData) return power;

    const auto completed = New<AccessoryData>(*accessoryData);
    int missing = 0;
    for (float* roll : {&completed->speed, &completed->acceleration, &completed->durable, &completed->nitro}) {
        if (*roll < 0) {
            *roll = 1;
            ++missing;
        }
    }
    return missing == 1 ? std::max(power, CalculateCombatPower(completed)) : power;
}

int CalculateAccessoryCombatPower(const List<Shared<AccessoryData>>& accessories) {
    return accessories.Sum([](const auto& accessory) { return CalculateCombatPower(accessory); });
}

int CalculateAccessoryCombatPower(const Shared<CarData>& carData, const List<Shared<AccessoryData>>& accessories) {
    return CalculateAccessoryCombatPower(accessories.IsNull() ? CarRuleSources::EquippedOn(carData->InstanceID)
                                                              : accessories);
}

float CalculateEnginePower(float k1, SpeedPowerData speed, AccelerationPowerData acceleration,
                           DurabilityPowerData durability, NitroPowerData nitro) {
    const auto weighted = [](StatPowerData stat) { return stat.Value * (stat.WeightType * stat.Weight); };
    return k1 * (weighted(speed) + weighted(acceleration) + weighted(durability) + weighted(nitro));
}

float CalculateAbilitiesPower(float k2, std::span<const AbilityPowerData> abilities) {
    float sum = 0;
    for (const auto& ability : abilities) sum += ability.Weight * ability.Points * ability.Level / ability.Divisor;
    return sum * k2;
}

}  // namespace data::CombatPowerHelper
