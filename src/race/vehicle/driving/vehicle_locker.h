#pragma once

#include "common/loops/discrete_updater.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

/// Pins the car in place before the start, and once it has braked to a stop.
class VehicleLocker : public Component, public INode {
public:
    DESCRIBED(VehicleLocker);

    static constexpr float StandstillSpeed = 0.01f;

    void Process(float dt) override;

private:
    void WhenEnabled() override { DiscreteUpdater::AddEven(this); }
    void WhenDisabled() override { DiscreteUpdater::RemoveEven(this); }

    Weak<BaseCarController> _controller;
};

}  // namespace race
