/*
 * Holds the builder steps that do more than overwrite a field, and the final build.
 */
#include "race/session/preparation/vehicle_builder.h"

#include "race/session/preparation/bot_rules.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

VehicleBuilder& VehicleBuilder::WithSkillType() {
    const auto category = BotRules::BaseModel2Category(_car.BaseModel);
    // A model outside the known categories gets the hyper car's skill.
    return Set(_car.Skill, category == CarType::Other ? CarType::HyperCar : category);
}

VehicleBuilder& VehicleBuilder::WithSpecialStats(Ability::Identity identity, float amount) {
    _car.SpecialStats.GetOrAdd(identity) += amount;
    return *this;
}

Task<Weak<BaseCarController>> VehicleBuilder::Build() const {
    // A copy, so the builder keeps its own nitro values and can build again.
    auto info = _car;
    info.MaxSpeedOnNitro = 0;
    info.AccelerationOnNitro = 0;

    const auto car = co_await info.Build(_prefab);
    if (!car) ThrowMissing("car model");
    co_return car;
}

}  // namespace race
