/*
 * Converts the player's equipped car and its accessories into the figures a race uses.
 * `DescribePlayerVehicle` makes a record from the garage's data and adds the summed accessory
 * effects; `HandlePlayerVehicle` passes that record on to a builder. The effects are computed from
 * each accessory's rolls and the ranges in its design, and are keyed by ability identity, so
 * several parts can add to one entry.
 */
#include "race/session/preparation/game_data_processor.h"

#include "data/config/accessory_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/rules/cars/net_vehicle_info_support.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "net/store/garage/own_vehicle_info.h"
#include "race/session/preparation/bot_rules.h"
#include "race/session/preparation/vehicle_builder.h"
#include "race/vehicle/base_car_machine.h"

namespace race::GameDataProcessor {
namespace {

void AddEffects(Dictionary<Ability::Identity, float>& stats, const List<Shared<ItemPassiveEffectData>>& rolls,
                const List<Shared<ItemEffectBase>>& designs, float sign) {
    // A roll is a position within its design's range, held between 0 and 1. For a range of 10 to
    // 20, a roll of 0.25 gives 12.5 and a roll of 1.4 gives 20; `sign` then decides whether that
    // is added or subtracted. Rolls whose design is not found are skipped.
    for (const auto& roll : rolls) {
        const auto design = designs.Find([&](const auto& each) { return each->Id == roll->id; });
        if (!design) continue;

        const auto range = design->BaseIndex;
        stats.GetOrAdd(NetVehicleInfoSupport::GetId(roll->id)) +=
            sign * (range.x + Math::Clamp01(roll->value) * (range.y - range.x));
    }
}

}  // namespace

Shared<VehicleInformation> DescribePlayerVehicle() {
    const auto info = New<VehicleInformation>(*NetVehicleInfoSupport::GetNetVehicleInfo());
    info->SpecialStats = CalculateOwnSpecialStats();
    return info;
}

void HandlePlayerVehicle(VehicleBuilder& builder) {
    Shared<VehicleInformation> info;
    // Everything that may throw an `Error` for a missing record happens before the first setter,
    // which is what keeps the builder untouched on failure.
    try {
        info = DescribePlayerVehicle();
    } catch (const Error&) {
        return;
    }

    // These add up, unlike the setters below, which overwrite. Running this twice on one builder
    // would double the special stats.
    for (const auto& [identity, amount] : info->SpecialStats) builder.WithSpecialStats(identity, amount);
    // `WithSkillType` reads the model, so it has to stay after `WithBaseModel`. The acceleration
    // is divided only here; the record from `DescribePlayerVehicle` keeps the undivided figure.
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

void ValidateCarData(CarData& car) {
    constexpr int SurfacesPerCar = 100;
    // Zero means that no surface is set: car 203 gets 20300. Other values stay, and the decal is
    // not touched.
    for (const auto surface : {&CarData::GlassSurfaceId, &CarData::RimSurfaceId, &CarData::BodySurfaceId}) {
        if (car.*surface == 0) car.*surface = car.Id * SurfacesPerCar;
    }
}

Dictionary<Ability::Identity, float> CalculateSpecialStats(const AccessoryList& accessories) {
    auto stats = Dictionary<Ability::Identity, float>::New();
    for (const auto& accessory : accessories) {
        const auto design = ConfigData::GetAccessoryById(accessory->itemId);
        // Advantages count as negative and disadvantages as positive. A part with an advantage of
        // 12.5 and a disadvantage of 5 on the same identity leaves -7.5.
        AddEffects(stats, accessory->advantageEffectForItem, design->AdvantageEffectForItem, -1);
        AddEffects(stats, accessory->disadvantageEffectForItem, design->DisadvantageEffectForItem, 1);
    }
    return stats;
}

Dictionary<Ability::Identity, float> CalculateOwnSpecialStats() {
    return CalculateSpecialStats(DataManagerStatic::GetListAccessoryDataEquip().Values());
}

}  // namespace race::GameDataProcessor
