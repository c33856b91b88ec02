#pragma once

#include "race/vehicle/base_car_machine.h"

namespace race {

/// How nitro, a boost or a skill speeds up a car that has acceleration presets: it raises the top speed, less so for
/// each speed-up that runs already, and gives the nitro acceleration until the car is there.
class AdaptiveSpeedUp {
public:
    explicit AdaptiveSpeedUp(std::string name) : _maxSpeedAddition(std::move(name), FloatStatModify::Add, 0) {}

    void Start(BaseCarMachine& machine, float speedMultiplier);
    /// Once a frame.
    void Update(BaseCarMachine& machine);
    void End(BaseCarMachine& machine);

private:
    void SetAccelerating(BaseCarMachine& machine, bool accelerating);

    FloatModifier _maxSpeedAddition;
    FloatModifier constantAccelerationModifier{"Nitro-Acceleration", FloatStatModify::Override, 0};
    bool accelerationAdjusted = false;
};

}  // namespace race
