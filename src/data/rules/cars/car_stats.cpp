#include "data/rules/cars/car_stats.h"

#include <algorithm>

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/combat_queries.h"
#include "data/records/cars/car_index_remote.h"
#include "data/records/cars/car_tuning.h"
#include "data/records/values/vectors.h"
#include "data/rules/cars/accessory_stats.h"
#include "data/rules/cars/rule_sources.h"
#include "engine/math/scalar.h"

namespace data::TUtilitis {

namespace {

constexpr int MaxCombatItemLevel = 10;

CarBaseIndex StatsWithAccessories(const CarData& car, const List<Shared<AccessoryData>>& accessories) {
    auto stats = *GetBaseIndexByLevelRemote(car.Id, car.Level);
    for (const auto& owned : accessories) {
        const auto design = ConfigData::GetAccessoryById(owned->itemId);
        if (!design || !design->AccessoryBaseInfo) continue;

        const auto& ranges = *design->AccessoryBaseInfo;
        stats.Speed += RolledValue(ranges.Speed, owned->speed);
        stats.Acceleration += RolledValue(ranges.Acceleration, owned->acceleration);
        stats.Durable += RolledValue(ranges.Durable, owned->durable);
        stats.Nitro += RolledValue(ranges.NitroTime, owned->nitro);
    }
    return stats;
}

void ApplyOverload(CarBaseIndex& stats, const Shared<CarData>& car, int payload) {
    const int capacity = ConfigData::GetCarPayloadCapacity(car);
    const auto loss = ConfigData::GetCarById(car->Id)->PayloadMultiplier;
    if (capacity == 0 || payload <= capacity || !loss) return;

    const auto factor = [&](float lossPercent) {
        const float lost = lossPercent * static_cast<float>(payload - capacity) / (static_cast<float>(capacity) * 100);
        return std::max(1 - lost, 0.0f);
    };
    stats.Speed *= factor(loss->Speed);
    stats.Acceleration *= factor(loss->Acceleration);
    stats.Durable *= factor(loss->Durable);
    stats.Nitro *= factor(loss->Nitro);
}

Shared<CarBaseIndex> ToTwoDecimals(CarBaseIndex stats) {
    for (float* stat : {&stats.Speed, &stats.Acceleration, &stats.Durable, &stats.Nitro})
        *stat = static_cast<float>(Math::Round(*stat, 2));
    return New<CarBaseIndex>(stats);
}

}  // namespace

Shared<CarBaseIndex> GetBaseIndexByLevelRemote(int carId, int level) {
    const auto car = ConfigData::GetCarById(carId);
    const auto remote = CarRuleSources::RemoteOverrideOf(carId);
    const auto overrides = remote && remote->CarBaseIndex ? remote->CarBaseIndex : New<CarBaseIndex>();
    auto stats = car->GetBaseIndexByLevelRemote(level, overrides);

    if (car->AdaptiveAcceleration && overrides->Acceleration <= 0) {
        const auto phases = car->AdaptiveAcceleration->AccelerationsConfigEachLevel.GetOrDefault(level);
        if (phases && phases->MiddlePhaseAccel > 0) stats->Acceleration = phases->MiddlePhaseAccel;
    }
    return stats;
}

Shared<CarBaseIndex> GetCarIndex(const Shared<CarData>& carData, const List<Shared<AccessoryData>>& accessories,
                                 bool includeAccessory, bool usePayload) {
    if (!carData) return New<CarBaseIndex>();

    const auto carried =
        includeAccessory && accessories.IsEmpty() ? CarRuleSources::EquippedOn(carData->InstanceID) : accessories;
    auto stats = StatsWithAccessories(*carData, carried);
    if (usePayload && !carried.IsEmpty()) ApplyOverload(stats, carData, CalculateTotalPayload(carried));
    return ToTwoDecimals(stats);
}

Shared<CarBaseIndex> GetCarIndexExtend(const Shared<CarData>& carData, const List<Shared<AccessoryData>>& accessories,
                                       bool includeAccessory) {
    return GetCarIndex(carData, includeAccessory ? accessories : nullptr, false, false);
}

Shared<CarBaseIndex> GetCarMaxIndexValueRemote(const Shared<CarData>& carData) {
    auto stats = carData->GetCarMaxIndexValue(ConfigData::GetCarById(carData->Id));
    const auto remote = CarRuleSources::RemoteOverrideOf(carData->Id);
    const auto ranges = remote ? remote->BaseCarMaxIndices.GetOrDefault(carData->Quality) : nullptr;
    if (!ranges || !carData->IndexMaxValue) return stats;

    const auto replace = [&](float CarBaseIndex::* stat, Vector2D range) {
        if (range != Vector2D()) (*stats).*stat = range.At(Math::Clamp01((*carData->IndexMaxValue).*stat));
    };
    replace(&CarBaseIndex::Speed, ranges->Speed);
    replace(&CarBaseIndex::Acceleration, ranges->Acceleration);
    replace(&CarBaseIndex::Durable, ranges->Durable);
    replace(&CarBaseIndex::Nitro, ranges->Nitro);
    return stats;
}

float ConvertAccelerationByCar(float acceleration, int carId) {
    const auto car = ConfigData::GetCarById(carId);
    const float multiplier = car && car->AccelerationMultiplier > 0 ? car->AccelerationMultiplier : 1;
    return static_cast<float>(Math::Round(multiplier * acceleration, 1));
}

int CalculateTotalPayload(const List<Shared<AccessoryData>>& accessories) {
    return accessories.Sum([](const auto& accessory) { return ConfigData::GetAccessoryPayloadCapacity(accessory); });
}

bool CheckOverPayload(const Shared<CarData>& carData, const List<Shared<AccessoryData>>& accessories) {
    return carData && !accessories.IsEmpty() &&
           CalculateTotalPayload(accessories) > ConfigData::GetCarPayloadCapacity(carData);
}

List<Shared<CombatItemLevel>> GetCombatItemLevelByCarData(const Shared<CarData>& carData,
                                                          const List<Shared<AccessoryData>>& accessories,
                                                          bool isIncludeAccessory) {
    if (!isIncludeAccessory) return GetCombatItemLevelByCarDataExtend(carData, nullptr);

    return GetCombatItemLevelByCarDataExtend(
        carData, accessories.IsNull() ? CarRuleSources::EquippedOn(carData->InstanceID) : accessories);
}

List<Shared<CombatItemLevel>> GetCombatItemLevelByCarDataExtend(const Shared<CarData>& carData,
                                                                const List<Shared<AccessoryData>>& accessories) {
    auto levels = carData->CombatItemLevels.Select(&CombatItemLevel::Clone);
    for (const auto& owned : accessories) {
        const auto design = ConfigData::GetAccessoryById(owned->itemId);
        const auto item = levels.Find([&](const auto& entry) { return entry->CombatItemId == owned->combatItemId; });
        if (design && item)
            item->Level = std::min(item->Level + ConfigData::GetLevelCombatItem(design->Quality), MaxCombatItemLevel);
    }
    return levels;
}

}  // namespace data::TUtilitis
