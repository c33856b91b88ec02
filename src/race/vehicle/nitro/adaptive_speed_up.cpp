/*
 * Applies a speed-up in three steps that must come in order: Start raises the top speed, Update
 * switches the nitro acceleration on below that speed and off above it, and End takes both away.
 */
#include "race/vehicle/nitro/adaptive_speed_up.h"

#include <utility>

namespace race {

void AdaptiveSpeedUp::Start(BaseCarMachine& machine, float speedMultiplier) {
    // Counted before the ratio is read, so the ratio includes this speed-up.
    if (_rules.Stacks) machine.SetSpeedUpCount(true);
    const float ratio = _rules.Stacks ? BaseCarMachine::GetRatio(machine.SpeedUpCount) : 1;
    // A multiplier of 1.3 on a base speed of 50 adds 15 at ratio 1.
    _maxSpeedAddition->Value = (speedMultiplier - 1) * machine.BaseCarSpeed() * ratio;
    machine.MaxSpeed.AddModify(_maxSpeedAddition);
    constantAccelerationModifier->Value = machine.AccelerationOnNitro;
    SetAccelerating(machine, true);
    if (_rules.Recovers) machine.OnRecoverSpeed(false);
}

void AdaptiveSpeedUp::Update(BaseCarMachine& machine) {
    const float limit = machine.MaxSpeed.FinalStat();
    if (machine.CurrentSpeed != limit) SetAccelerating(machine, machine.CurrentSpeed < limit);
}

void AdaptiveSpeedUp::End(BaseCarMachine& machine) {
    machine.MaxSpeed.RemoveModify(_maxSpeedAddition);
    SetAccelerating(machine, false);
    if (_rules.Recovers) machine.OnRecoverSpeed(true);
    if (_rules.Stacks) machine.SetSpeedUpCount(false);
}

void AdaptiveSpeedUp::SetAccelerating(BaseCarMachine& machine, bool accelerating) {
    // Adds or removes the modifier on a change only, so repeated calls cannot stack it.
    if (std::exchange(accelerationAdjusted, accelerating) == accelerating) return;

    if (accelerating) {
        machine.CurrentAcceleration.AddModify(constantAccelerationModifier);
    } else {
        machine.CurrentAcceleration.RemoveModify(constantAccelerationModifier);
    }
}

}  // namespace race
