/*
 * Collects a car's description in one `VehicleInformation` through chained setters and hands it to
 * `Build` along with the prefab. The steps can come in any order, except that the skill type is
 * derived from the model. Each setter changes this same builder and returns a reference to it, so
 * a chain makes no copies.
 */
#pragma once

#include "race/session/preparation/vehicle_information.h"

namespace race {

/// Describes a car step by step and builds it, for a race that has no preparation scene, such as the tutorial's.
class VehicleBuilder {
public:
    // The name stays so unless `WithName` replaces it.
    VehicleBuilder() { _car.Name = "Player"; }

    VehicleBuilder& WithSourcePrefab(Weak<BaseCarController> value) { return Set(_prefab, value); }
    VehicleBuilder& WithName(std::string value) { return Set(_car.Name, std::move(value)); }
    VehicleBuilder& WithMaxSpeed(float value) { return Set(_car.MaxSpeed, value); }
    VehicleBuilder& WithMaxAcceleration(float value) { return Set(_car.MaxAcceleration, value); }
    VehicleBuilder& WithDurability(float value) { return Set(_car.Durability, value); }
    VehicleBuilder& WithNitroDuration(float value) { return Set(_car.NitroDuration, value); }
    VehicleBuilder& WithNitroMaxSpeedScale(float value) { return Set(_car.NitroMaxSpeedScale, value); }
    VehicleBuilder& WithNitroMaxAccelerationScale(float value) { return Set(_car.NitroMaxAccelScale, value); }
    // This and `WithAccelerationOnNitro` show up in `Information`, but `Build` zeroes both in the
    // copy that it builds from.
    VehicleBuilder& WithMaxSpeedOnNitro(float value) { return Set(_car.MaxSpeedOnNitro, value); }
    VehicleBuilder& WithAccelerationOnNitro(float value) { return Set(_car.AccelerationOnNitro, value); }
    VehicleBuilder& WithAdaptiveAccelerationPresets(std::vector<Vector2> value) {
        return Set(_car.AdaptiveAccelerationPresets, std::move(value));
    }
    VehicleBuilder& WithBaseSpeed(float value) { return Set(_car.BaseSpeed, value); }
    VehicleBuilder& WithDamageScale(float value) { return Set(_car.DamageScale, value); }
    VehicleBuilder& WithBaseModel(std::string value) { return Set(_car.BaseModel, std::move(value)); }
    VehicleBuilder& WithAccessories(List<String> value) { return Set(_car.Accessories, std::move(value)); }
    VehicleBuilder& WithSurfaceId(int value) { return Set(_car.BodySurfaceId, value); }
    VehicleBuilder& WithRimSurfaceId(int value) { return Set(_car.RimSurfaceId, value); }
    VehicleBuilder& WithGlassSurfaceId(int value) { return Set(_car.GlassSurfaceId, value); }
    VehicleBuilder& WithDecalId(int value) { return Set(_car.DecalId, value); }
    VehicleBuilder& WithTransformerId(int value) { return Set(_car.TransformerId, value); }
    VehicleBuilder& WithAbilities(List<Shared<Ability>> value) { return Set(_car.Abilities, std::move(value)); }
    VehicleBuilder& WithSkillLevel(int value) { return Set(_car.CombatSkillLevel, value); }
    /// By the model, so after `WithBaseModel`.
    VehicleBuilder& WithSkillType();
    /// Adds to what the item has.
    VehicleBuilder& WithSpecialStats(Ability::Identity identity, float amount);

    // Refers to the builder's own record: later setters show through it, and it must not outlive
    // the builder.
    const VehicleInformation& Information() const { return _car; }
    /// The car gets no speed or acceleration on nitro. Fails when the model cannot be built.
    Task<Weak<BaseCarController>> Build() const;

private:
    // `T` is deduced from both arguments, so they must agree exactly: an int handed straight to a
    // float field would not compile. That is why each setter's parameter has its field's own type.
    template <class T>
    VehicleBuilder& Set(T& field, T value) {
        field = std::move(value);
        return *this;
    }

    // Kept apart from the description; it is used only as the argument to the record's own
    // `Build`.
    Weak<BaseCarController> _prefab;
    VehicleInformation _car;
};

}  // namespace race
