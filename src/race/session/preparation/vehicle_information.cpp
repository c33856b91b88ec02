/*
 * Turns the record of one race car into a car in the scene, and a peer's network record into such
 * a record. The peer constructor limits the numbers while copying them, because `Build` passes on
 * whatever the record holds. `Build` hands a copy to a coroutine, which instantiates the template,
 * writes the stats and the blackboard, and then waits for the model. The car may vanish during
 * that wait, so its handle is tested again before anything else touches it.
 */
#include "race/session/preparation/vehicle_information.h"

#include <cmath>

#include "data/rules/cars/net_vehicle_info_support.h"
#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/items/ability_core.h"
#include "race/model/car_model_builder.h"
#include "race/model/car_model_controller.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(RaceInformation);

namespace {

// Far beyond any design, and still safe for the physics.
constexpr float PeerSpeedLimit = 150;
// The speed limit again for the values that are kept in km/h: 150 m/s is 540 km/h. The nitro top
// speed and the X of the acceleration presets use it.
constexpr float PeerKmhLimit = PeerSpeedLimit * KmhPerMetrePerSecond;
constexpr float PeerStatLimit = 200;
constexpr float PeerDurabilityLimit = 1000;
constexpr float PeerDamageScaleLimit = 10;
constexpr int PeerSkillLevelLimit = 100;
// Shared by the acceleration presets and the abilities. Entries past the sixteenth are dropped.
constexpr int PeerListLimit = 16;

float WithinLimit(float value, float limit) {
    // NaN is tested first because it compares false with both bounds and could come through the
    // clamp unchanged. With a limit of 150, -5 becomes 0, 400 becomes 150 and NaN becomes 0.
    return std::isnan(value) ? 0 : Math::Clamp(value, 0.0f, limit);
}

bool IsHoldable(const Shared<NetAbility>& ability) {
    // The null test comes first, since the id is read through the handle. The conversion to
    // `Ability` relies on this filter and tests nothing itself.
    return ability && AbilityCore::IsItem(ability->Id);
}

void SetUpCar(BaseCarController& car, const VehicleInformation& info) {
    car.SetName(info.Name);
    car.Machine->SetStats(info.MaxSpeed, info.MaxAcceleration, info.Durability, info.NitroDuration,
                          info.AdaptiveAccelerationPresets, info.BaseSpeed, info.DamageScale);
    car.Machine->SetNitroStats(info.NitroMaxSpeedScale, info.NitroMaxAccelScale);
    car.Machine->SetNitroSpeedStats(info.AccelerationOnNitro, info.MaxSpeedOnNitro);

    auto& data = car.Data();
    data.SetValue(BlackboardKeys::Name, info.Name);
    data.SetValue(BlackboardKeys::Abilities, info.Abilities);
    data.SetValue(BlackboardKeys::SpecialStats, info.SpecialStats);
    data.SetValue(BlackboardKeys::SkillType, info.Skill);
    data.SetValue(BlackboardKeys::SkillLevel, info.CombatSkillLevel);
}

/// Takes a copy, since the record need not outlive the build.
Task<Weak<BaseCarController>> BuildVehicle(VehicleInformation info, Weak<BaseCarController> prefab) {
    const auto car = Instantiate(prefab);
    SetUpCar(*car, info);

    // The car is still inactive, so a search among active children alone would miss the builder.
    // The template has to contain one.
    const auto builder = car->FindInChildren<CarModelBuilder>(Inactive::Include);
    const auto model = co_await builder->Build(info.BaseModel, info.Accessories, info.BodySurfaceId, info.RimSurfaceId,
                                               info.GlassSurfaceId, info.DecalId);
    // The handle is empty if the car was destroyed during the wait, and then there is nothing left
    // to clean up.
    if (!car) co_return nullptr;
    if (!model) {
        Log::Error("Failed to build car model {}", info.BaseModel);
        // The caller gets only null and so could not remove the unfinished car itself.
        Destroy(car->GetObject());
        co_return nullptr;
    }

    if (const auto transformer = model->Find<VehicleTransformer>()) transformer->Transform(info.TransformerId);
    Log::Info("[Build vehicle stats]\nBase Model: {}\nbase speed: {}\nmax speed: {}\nmax acceleration: {}",
              info.BaseModel, info.BaseSpeed, info.MaxSpeed, info.MaxAcceleration);
    co_return car;
}

}  // namespace

VehicleInformation::VehicleInformation(const NetVehicleInfo& peer)
    : Name(peer.Name),
      Category(peer.Category),
      MaxSpeed(WithinLimit(peer.MaxSpeed, PeerSpeedLimit)),
      MaxAcceleration(WithinLimit(peer.MaxAcceleration, PeerStatLimit)),
      Durability(WithinLimit(peer.Durability, PeerDurabilityLimit)),
      NitroDuration(WithinLimit(peer.NitroDuration, PeerStatLimit)),
      NitroMaxSpeedScale(WithinLimit(peer.NitroMaxSpeedScale, PeerStatLimit)),
      NitroMaxAccelScale(WithinLimit(peer.NitroMaxAccelScale, PeerStatLimit)),
      MaxSpeedOnNitro(WithinLimit(peer.MaxSpeedOnNitro, PeerKmhLimit)),
      AccelerationOnNitro(WithinLimit(peer.AccelerationOnNitro, PeerStatLimit)),
      BaseSpeed(WithinLimit(peer.BaseSpeed, PeerSpeedLimit)),
      DamageScale(WithinLimit(peer.DamageScale, PeerDamageScaleLimit)),
      BaseModel(peer.BaseModel),
      Accessories(peer.Accessories.Slice(0, AccessorySlotCount)),
      BodySurfaceId(peer.BodySurfaceId),
      RimSurfaceId(peer.RimSurfaceId),
      GlassSurfaceId(peer.GlassSurfaceId),
      DecalId(peer.DecalId),
      TransformerId(peer.TransformerId),
      Skill(peer.Skill),
      CombatSkillLevel(Math::Clamp(peer.CombatSkillLevel, 1, PeerSkillLevelLimit)) {
    // The points keep the peer's order, and each axis has its own limit: X is a speed in km/h, Y
    // an acceleration.
    for (const auto& point : peer.AdaptiveAccelerationPresets.Slice(0, PeerListLimit))
        AdaptiveAccelerationPresets.emplace_back(WithinLimit(point.X, PeerKmhLimit),
                                                 WithinLimit(point.Y, PeerStatLimit));
    // Filtering comes before the cut, so that rejected entries take up no places. Of 20 entries
    // with 6 rejected, 14 remain; cutting to 16 first could leave only 10.
    Abilities = peer.Abilities.Where(IsHoldable).Slice(0, PeerListLimit).Select([](const auto& ability) {
        return New<Ability>(ability->Id, std::min<int>(ability->Level, MaxAbilityLevel));
    });
}

Shared<VehicleInformation> VehicleInformation::Clone(std::string name) const {
    // `AdaptiveAccelerationPresets` is a `std::vector`, so the clone gets its own copy of it,
    // unlike the `List` members.
    const auto clone = New<VehicleInformation>(*this);
    clone->Name = std::move(name);
    clone->Category = CarType::Other;
    return clone;
}

Task<Weak<BaseCarController>> VehicleInformation::Build(Weak<BaseCarController> prefab) const {
    return BuildVehicle(*this, prefab);
}

}  // namespace race
