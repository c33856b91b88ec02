#include "data/rules/cars/net_vehicle_info_support.h"

#include <algorithm>

#include "common/math/math_extend.h"
#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/combat_queries.h"
#include "data/config/customisation_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/cars/car_index_remote.h"
#include "data/records/cars/car_tuning.h"
#include "data/records/customisation/body_kit.h"
#include "data/records/enums/combat_items.h"
#include "data/rules/cars/car_stats.h"
#include "data/rules/cars/finishes.h"
#include "data/rules/cars/rule_sources.h"
#include "engine/core/log.h"

namespace data::NetVehicleInfoSupport {
namespace {

constexpr float KmhPerMetrePerSecond = MathExtend::MeterPerSecondToKmPerHour;

Shared<Accessory> DesignOf(const Shared<AccessoryData>& accessory) {
    return ConfigData::GetAccessoryById(accessory->itemId);
}

void WriteStats(const Shared<CarData>& car, const AccessoryList& accessories, NetVehicleInfo& info) {
    const auto design = ConfigData::GetCarById(car->Id);
    const auto full = TUtilitis::GetCarIndex(car, accessories, true, true);
    const auto remote = CarRuleSources::RemoteOverrideOf(car->Id);
    info.MaxSpeed = full->Speed / KmhPerMetrePerSecond;
    info.MaxAcceleration = full->Acceleration;
    info.Durability = full->Durable;
    info.NitroDuration = full->Nitro;
    info.NitroMaxSpeedScale = design->GetPercentSpeedOnNitro(remote ? remote->PercentSpeedOnNitro : 0);
    info.NitroMaxAccelScale = design->GetPercentAccelerationOnNitro(remote ? remote->PercentAccelerationOnNitro : 0);
    info.MaxSpeedOnNitro = design->MaxSpeedOnNitro;
    info.AccelerationOnNitro = design->AccelerationOnNitro;
    // An overloaded car may be slower than a bare one, and stays so after its nitro.
    info.BaseSpeed = std::min(TUtilitis::GetBaseIndexByLevelRemote(car->Id, car->Level)->Speed / KmhPerMetrePerSecond,
                              info.MaxSpeed);
    info.DamageScale = design->DamageScale == 0 ? 1 : design->DamageScale;
    try {
        auto points = List<NetVector2Float>::New();
        for (const auto& point : GetAccelerationPoints(design->AdaptiveAcceleration, car->Level, info.BaseSpeed,
                                                       info.MaxSpeed, info.MaxAcceleration))
            points.Add(NetVector2Float::From(point));
        info.AdaptiveAccelerationPresets = points;
    } catch (const KeyError&) {
        Log::Error("Error orcured when trying to get adaptive acceleration config");
    }
}

}  // namespace

Shared<NetVehicleInfo> GetNetVehicleInfo(const String& driver, const Shared<CarData>& car,
                                         const AccessoryList& accessories) {
    const auto design = ConfigData::GetCarById(car->Id);
    const auto info = New<NetVehicleInfo>();
    info->Name = driver;
    info->VehicleName = design->Name;
    info->Tier = static_cast<std::uint8_t>(design->TierId);
    info->Category = info->Skill = ConfigData::GetCarTypeById(car->Id);
    WriteStats(car, accessories, *info);
    ConvertCarDataToModelData(*car, accessories, *info);
    info->TransformerId = GetWheelsTransformId(accessories, car->Id);
    info->Abilities = GetAbilities(*car, accessories);
    info->CombatSkillLevel = car->Level;
    return info;
}

void ConvertCarDataToModelData(const CarData& car, const AccessoryList& accessories, NetVehicleInfo& info) {
    const auto design = ConfigData::GetCarById(car.Id);
    const auto kit = car.BodyKitId > 0 ? ConfigData::GetBodyKit(car.BodyKitId) : nullptr;
    info.BaseModel = kit && !kit->Model3D.IsNullOrEmpty() ? kit->Model3D : design->Model;
    info.Accessories = GetAccessoryData(accessories, *design, car.BodyKitId);
    const auto surfaces = Rules::SurfacesOf(car);
    info.BodySurfaceId = surfaces.Body;
    info.RimSurfaceId = surfaces.Rim;
    info.GlassSurfaceId = surfaces.Glass;
    info.DecalId = car.DecalId;
}

NetAbility::Identity GetId(int id) {
    const auto* const item = FindCombatItem(id);
    return item ? item->Identity : NetAbility::Identity::Blink;
}

List<Shared<NetAbility>> GetAbilities(const CarData& car, const AccessoryList& accessories) {
    const auto abilities = car.CombatItemLevels.Select([](const auto& item) {
        return New<NetAbility>({GetId(item->CombatItemId), static_cast<std::uint8_t>(item->Level - 1)});
    });
    for (const auto& accessory : accessories) {
        const auto ability =
            abilities.Find([&](const auto& each) { return each->Id == GetId(accessory->combatItemId); });
        if (!ability) continue;

        const int bonus = ConfigData::GetLevelCombatItem(DesignOf(accessory)->Quality);
        ability->Level = static_cast<std::uint8_t>(std::clamp(ability->Level + bonus, 0, MaxAbilityLevel));
    }
    return abilities;
}

int GetWheelsTransformId(const AccessoryList& accessories, int carID) {
    if (accessories.IsEmpty()) return 0;

    for (const auto& set : ConfigData::GetAccessorySetsByCar(carID)) {
        const auto isOfSet = [&](const auto& each) { return each && DesignOf(each)->AccessorySetId == set->Id; };
        if (accessories.Count(isOfSet) >= set->ActiveAmount) return std::max(set->WheelTransformId, 0);
    }
    return 0;
}

List<String> GetAccessoryData(const AccessoryList& accessories, const Car& car, int bodyKitId) {
    Dictionary<AccessoryType, String> fitted;
    for (const auto& design : accessories.Select(DesignOf)) fitted.Add(design->Type, design->Model);

    const List<String> models{std::vector<String>(AccessorySlotCount)};
    for (const auto& byType : {ConfigData::GetStockModels(car, bodyKitId), fitted}) {
        for (const auto& [type, model] : byType) {
            if (type != AccessoryType::None) models[AccessorySlot(type)] = model;
        }
    }
    return models;
}

std::vector<Vector2> GetAccelerationPoints(const Shared<AdaptiveAccelerationPreset>& preset, int carLevel,
                                           float baseSpeed, float maxSpeed, std::optional<float> acceleration) {
    if (!preset || preset->AccelerationsConfigEachLevel.IsEmpty()) return {};

    const auto& table = preset->AccelerationsConfigEachLevel;
    const auto phases = table.Count() < carLevel ? table.Values().Last() : table[carLevel];
    if (!phases) return {};

    const float middle = acceleration.value_or(phases->MiddlePhaseAccel);
    return {{static_cast<float>(preset->MiddleSpeedThreshold), middle},
            {baseSpeed * KmhPerMetrePerSecond, middle * phases->MaxBaseSpeedAccelPercent / 100},
            {maxSpeed * KmhPerMetrePerSecond, middle * phases->MaxBonusSpeedAccelPercent / 100}};
}

}  // namespace data::NetVehicleInfoSupport
