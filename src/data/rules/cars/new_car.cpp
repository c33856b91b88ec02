#include "data/rules/cars/new_car.h"

#include "data/config/car_queries.h"
#include "data/config/combat_queries.h"
#include "data/device/config.h"
#include "data/records/cars/car_random_config.h"
#include "data/rules/player/new_account.h"

namespace data::CarHelper {

Shared<CarData> CreateCarData(const Car& design, Quality quality, String instanceId) {
    return New<CarData>({
        .Id = design.Id,
        .InstanceID = std::move(instanceId),
        .Level = 1,
        .BodySurfaceId = design.BodySurfaceIdDefault,
        .RimSurfaceId = design.RimSurfaceIdDefault,
        .BodyKitId = -1,
        .DecalId = -1,
        .Quality = quality,
        .CombatItemLevels = List<Shared<CombatItemLevel>>::New(),
        .IndexMaxValue = New<CarBaseIndex>({Random::Value(), Random::Value(), Random::Value(), Random::Value()}),
        .GlassSurfaceId = design.GlassSurfaceDefaultId,
    });
}

Shared<CarData> GenerateCarDataByCarID(int carID) {
    const auto design = ConfigData::GetCarById(carID);
    if (!design) return New<CarData>();

    const auto car = CreateCarData(*design, ConfigData::GetCarRandomComponents().Type,
                                   Rules::NewInstanceId(Config::Current().DeviceId));
    car->CombatItemLevels = GetCarCombatItemLevels(design);
    return car;
}

List<Shared<CombatItemLevel>> GetCarCombatItemLevels(const Shared<Car>& car) {
    auto drawn = List<Shared<CombatItemLevel>>::New();
    const auto odds = car->CarRandomConfig ? car->CarRandomConfig->RandomCombatItemConfig : nullptr;
    if (!odds) return drawn;

    auto vipPool = odds->BunkerCombatItemIds.GetOrDefault(BunkerType::Vip).Copy();
    auto normalPool = odds->BunkerCombatItemIds.GetOrDefault(BunkerType::Normal).Copy();
    while (drawn.Count() < odds->TotalCombatItem && vipPool.Count() + normalPool.Count() > 0) {
        const bool wantsVip = ConfigData::GetRandomBunkerType(odds->RandomCombatItemRates) == BunkerType::Vip;
        auto& from = normalPool.IsEmpty() || (wantsVip && !vipPool.IsEmpty()) ? vipPool : normalPool;

        // The last id of a pool is only drawn when it is the only one left.
        const int index = Random::Range(0, from.Count() - 1);
        drawn.Add(New<CombatItemLevel>({.CombatItemId = from[index], .Level = 1}));
        from.RemoveAt(index);
    }
    return drawn;
}

}  // namespace data::CarHelper
