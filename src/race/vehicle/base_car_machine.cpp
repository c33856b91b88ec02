#include "race/vehicle/base_car_machine.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE(BaseCarMachine, FIELD(CantSteer), FIELD(Brake), FIELD(SteerWeight), FIELD(_playerSpeedLimit),
         FIELD(_botSpeedLimit));

void BaseCarMachine::SetNitroStats(float percentSpeedOnNitro, float percentAccelerationOnNitro) {
    NitroSpeedScaler = 1 + percentSpeedOnNitro / 100;
    NitroAccelerationScaler = 1 + percentAccelerationOnNitro / 100;
}

void BaseCarMachine::SetControl(float steer, float accel) {
    Accel = Math::Clamp(accel, -1, 1);
    SetSteering(steer);
}

void BaseCarMachine::ScaleSpeedNonShakeCamera(float scale) {
    ScaleSpeed(scale);
    NonShakeCamera = true;
}

}  // namespace race
