#pragma once

#include "race/vehicle/base_car_machine.h"

namespace race {

struct SpeedUpRules {
    bool Stacks = true;    ///< Otherwise it has its full strength whatever else runs, and weakens nothing.
    bool Recovers = true;  ///< Whether the car is held to its base speed afterwards.
};

/// How nitro, a boost or a skill speeds up a car that has acceleration presets: it raises the top speed, less so for
/// each speed-up that runs already, and gives the nitro acceleration until the car is there.
class AdaptiveSpeedUp {
public:
    explicit AdaptiveSpeedUp(std::string name, SpeedUpRules rules = {})
        : _rules(rules), _maxSpeedAddition(std::move(name), FloatStatModify::Add, 0) {}

    void Start(BaseCarMachine& machine, float speedMultiplier);
    /// Once a frame.
    void Update(BaseCarMachine& machine);
    void End(BaseCarMachine& machine);

private:
    void SetAccelerating(BaseCarMachine& machine, bool accelerating);

    SpeedUpRules _rules;
    FloatModifier _maxSpeedAddition;
    FloatModifier constantAccelerationModifier{"Nitro-Acceleration", FloatStatModify::Override, 0};
    bool accelerationAdjusted = false;
};

}  // namespace race
