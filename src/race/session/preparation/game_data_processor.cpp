#include "race/session/preparation/game_data_processor.h"

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/combat_queries.h"
#include "data/config/customisation_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "data/records/cars/car_index_remote.h"
#include "data/records/cars/car_tuning.h"
#include "data/records/customisation/body_kit.h"
#include "data/rules/cars/car_stats.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "race/session/preparation/bot_rules.h"
#include "race/session/preparation/vehicle_builder.h"
#include "race/vehicle/base_car_machine.h"
#include "services/user/user_data.h"

namespace race::GameDataProcessor {
namespace {

Shared<Accessory> DesignOf(const Shared<AccessoryData>& accessory) {
    return ConfigData::GetAccessoryById(accessory->itemId);
}

void AddEffects(Dictionary<Ability::Identity, float>& stats, const List<Shared<ItemPassiveEffectData>>& rolls,
                const List<Shared<ItemEffectBase>>& designs, float sign) {
    for (const auto& roll : rolls) {
        const auto design = designs.Find([&](const auto& each) { return each->Id == roll->id; });
        if (!design) continue;

        const auto range = design->BaseIndex;
        stats.GetOrAdd(GetId(roll->id)) += sign * (range.x + Math::Clamp01(roll->value) * (range.y - range.x));
    }
}

void WriteStats(const Shared<CarData>& car, const AccessoryList& accessories, VehicleInformation& info) {
    const auto design = ConfigData::GetCarById(car->Id);
    const auto full = TUtilitis::GetCarIndex(car, accessories, true, true);
    const auto remote = UserData::GetCarIndexRemote(car->Id);
    info.MaxSpeed = full->Speed / KmhPerMetrePerSecond;
    info.MaxAcceleration = full->Acceleration;
    info.Durability = full->Durable;
    info.NitroDuration = full->Nitro;
    info.NitroMaxSpeedScale = design->GetPercentSpeedOnNitro(remote ? remote->PercentSpeedOnNitro : 0);
    info.NitroMaxAccelScale = design->GetPercentAccelerationOnNitro(remote ? remote->PercentAccelerationOnNitro : 0);
    info.MaxSpeedOnNitro = design->MaxSpeedOnNitro;
    info.AccelerationOnNitro = design->AccelerationOnNitro;
    info.BaseSpeed = TUtilitis::GetBaseIndexByLevelRemote(car->Id, car->Level)->Speed / KmhPerMetrePerSecond;
    info.DamageScale = design->DamageScale == 0 ? 1 : design->DamageScale;
    try {
        info.AdaptiveAccelerationPresets = GetAccelerationPoints(design->AdaptiveAcceleration, car->Level, info);
    } catch (const KeyError&) {
        Log::Error("Error orcured when trying to get adaptive acceleration config");
    }
}

}  // namespace

Shared<VehicleInformation> DescribePlayerVehicle() {
    const auto car = DataManagerStatic::CarDataEquip();
    const auto accessories = DataManagerStatic::GetListAccessoryDataEquip().Values();

    const auto info = New<VehicleInformation>();
    info->Name = DataManagerStatic::NickName();
    info->Category = info->Skill = ConfigData::GetCarTypeById(car->Id);
    WriteStats(car, accessories, *info);
    ConvertCarDataToModelData(*car, accessories, *info);
    info->TransformerId = GetWheelsTransformId(accessories, car->Id);
    info->Abilities = GetAbilities(*car, accessories);
    info->SpecialStats = CalculateSpecialStats(accessories);
    info->CombatSkillLevel = car->Level;
    return info;
}

void HandlePlayerVehicle(VehicleBuilder& builder) {
    Shared<VehicleInformation> info;
    try {
        info = DescribePlayerVehicle();
    } catch (const Error&) {
        return;
    }

    for (const auto& [identity, amount] : info->SpecialStats) builder.WithSpecialStats(identity, amount);
    builder.WithName(info->Name)
        .WithMaxSpeed(info->MaxSpeed)
        .WithMaxAcceleration(info->MaxAcceleration / KmhPerMetrePerSecond)
        .WithDurability(info->Durability)
        .WithNitroDuration(info->NitroDuration)
        .WithNitroMaxSpeedScale(info->NitroMaxSpeedScale)
        .WithNitroMaxAccelerationScale(info->NitroMaxAccelScale)
        .WithBaseModel(info->BaseModel)
        .WithAccessories(info->Accessories)
        .WithSurfaceId(info->BodySurfaceId)
        .WithRimSurfaceId(info->RimSurfaceId)
        .WithGlassSurfaceId(info->GlassSurfaceId)
        .WithDecalId(info->DecalId)
        .WithTransformerId(info->TransformerId)
        .WithAbilities(info->Abilities)
        .WithSkillType()
        .WithSkillLevel(info->CombatSkillLevel)
        .WithBaseSpeed(info->BaseSpeed)
        .WithDamageScale(info->DamageScale);
}

int GetCarLevel() {
    try {
        return DataManagerStatic::CarDataEquip()->Level;
    } catch (const Error& error) {
        Log::Info("Dell load duoc CarLevel");
        Log::Error("{}", error.what());
        return 1;
    }
}

int GetBotSkillLevel() {
    return BotRules::GetVehicleLevel();
}

Ability::Identity GetId(int designId) {
    using enum Ability::Identity;
    constexpr int FirstId = 2;
    constexpr std::array items{Shield, Rocket, Shockwave,  Bazooka, Spike, Oil,
                               Storm,  Vacuum, StealNitro, Magnet,  Radar};
    return designId >= FirstId && designId - FirstId < std::ssize(items) ? items[designId - FirstId] : Blink;
}

void ValidateCarData(CarData& car) {
    constexpr int SurfacesPerCar = 100;
    for (const auto surface : {&CarData::GlassSurfaceId, &CarData::RimSurfaceId, &CarData::BodySurfaceId}) {
        if (car.*surface == 0) car.*surface = car.Id * SurfacesPerCar;
    }
}

void ConvertCarDataToModelData(const CarData& car, const AccessoryList& accessories, VehicleInformation& info) {
    const auto design = ConfigData::GetCarById(car.Id);
    const auto kit = car.BodyKitId > 0 ? ConfigData::GetBodyKit(car.BodyKitId) : nullptr;
    info.BaseModel = kit && !kit->Model3D.IsNullOrEmpty() ? kit->Model3D : design->Model;
    info.Accessories = GetAccessoryData(accessories, *design);
    info.BodySurfaceId = car.BodySurfaceId;
    info.RimSurfaceId = car.RimSurfaceId;
    info.GlassSurfaceId = car.GlassSurfaceId;
    info.DecalId = car.DecalId;
}

List<String> GetAccessoryData(const AccessoryList& accessories, const Car& car) {
    Dictionary<AccessoryType, String> fitted;
    for (const auto& design : accessories.Select(DesignOf)) fitted.Add(design->Type, design->Model);

    const List<String> models{std::vector<String>(AccessorySlotCount)};
    for (const auto& byType : {car.AccessoryDefaultModels, fitted}) {
        for (const auto& [type, model] : byType) {
            if (type != AccessoryType::None) models[AccessorySlot(type)] = model;
        }
    }
    return models;
}

Dictionary<Ability::Identity, float> CalculateSpecialStats(const AccessoryList& accessories) {
    auto stats = Dictionary<Ability::Identity, float>::New();
    for (const auto& accessory : accessories) {
        const auto design = DesignOf(accessory);
        AddEffects(stats, accessory->advantageEffectForItem, design->AdvantageEffectForItem, -1);
        AddEffects(stats, accessory->disadvantageEffectForItem, design->DisadvantageEffectForItem, 1);
    }
    return stats;
}

int GetWheelsTransformId(const AccessoryList& accessories, int carID) {
    if (accessories.IsEmpty()) return 0;

    for (const auto& set : ConfigData::GetAccessorySetsByCar(carID)) {
        const auto isOfSet = [&](const auto& each) { return each && DesignOf(each)->AccessorySetId == set->Id; };
        if (accessories.Count(isOfSet) >= set->ActiveAmount) return std::max(set->WheelTransformId, 0);
    }
    return 0;
}

List<Shared<Ability>> GetAbilities(const CarData& car, const AccessoryList& accessories) {
    const auto abilities = car.CombatItemLevels.Select(
        [](const auto& item) { return New<Ability>(GetId(item->CombatItemId), item->Level - 1); });
    for (const auto& accessory : accessories) {
        const auto ability =
            abilities.Find([&](const auto& each) { return each->Id == GetId(accessory->combatItemId); });
        if (!ability) continue;

        const int bonus = ConfigData::GetLevelCombatItem(DesignOf(accessory)->Quality);
        ability->Level = Math::Clamp(ability->Level + bonus, 0, MaxAbilityLevel);
    }
    return abilities;
}

std::vector<Vector2> GetAccelerationPoints(const Shared<AdaptiveAccelerationPreset>& preset, int carLevel,
                                           const VehicleInformation& info, std::optional<float> acceleration) {
    if (!preset || preset->AccelerationsConfigEachLevel.IsEmpty()) return {};

    const auto& table = preset->AccelerationsConfigEachLevel;
    const auto phases = table.Count() < carLevel ? table.Values().Last() : table[carLevel];
    if (!phases) return {};

    const float middle = acceleration.value_or(phases->MiddlePhaseAccel);
    return {{static_cast<float>(preset->MiddleSpeedThreshold), middle},
            {info.BaseSpeed * KmhPerMetrePerSecond, middle * phases->MaxBaseSpeedAccelPercent / 100},
            {info.MaxSpeed * KmhPerMetrePerSecond, middle * phases->MaxBonusSpeedAccelPercent / 100}};
}

}  // namespace race::GameDataProcessor
