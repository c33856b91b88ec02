/*
 * Decides afresh on each call whether the body is frozen in X and Z or left free, from race state,
 * brake, throttle and speed.
 */
#include "race/vehicle/driving/vehicle_locker.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE(VehicleLocker, FIELD(_controller));

void VehicleLocker::Process(float) {
    using enum BodyConstraints;
    const auto& machine = *_controller->Machine;
    const bool isOnGrid = _controller->CurrentState == RacerState::Idle || _controller->CurrentState == RacerState::Rev;
    const bool isBraking = machine.Brake.FinalStat() > 0 || machine.Accel < 0;
    // Rolling backwards counts too, since its forward speed is negative.
    const bool hasStopped = machine.OnGround && machine.ForwardSpeed < StandstillSpeed && isBraking;
    machine.Rb()->SetConstraints(isOnGrid || hasStopped ? FreezePositionX | FreezePositionZ : None);
}

}  // namespace race
