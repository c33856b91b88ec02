/*
 * Each frame, writes one rotation speed, scaled by the car's share of its top speed, to the rim
 * and tyre materials. The model is looked up only when CompleteLoading is raised, so until then
 * EachFrame returns early.
 */
#include "spare/race/model/wheel_speed_controller.h"

#include "common/events/channels.h"
#include "engine/core/describe.h"
#include "race/effects/shader_id_lib.h"
#include "race/model/vehicle_model_controller.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(WheelSpeedController, FIELD(_carController));

void WheelSpeedController::WhenCreated() {
    ChannelCenter::AddListener(Channels::CompleteLoading, Bind(this, &WheelSpeedController::Init));
}

void WheelSpeedController::WhenDestroyed() {
    // Matches the binding made in WhenCreated, so the channel does not go on calling a destroyed
    // component.
    ChannelCenter::RemoveListener(Channels::CompleteLoading, Bind(this, &WheelSpeedController::Init));
}

void WheelSpeedController::Init() {
    _vehicleModelController = FindInChildren<VehicleModelController>();
}

void WheelSpeedController::EachFrame() {
    const auto model = _vehicleModelController;
    if (!model || !model->rimMaterial || !model->tireMaterial) return;

    const float maxSpeed = _carController->Machine->MaxSpeed.FinalStat();
    // Half of top speed gives -180 degrees a second, and a top speed of 0 gives 0 instead of a
    // division by zero.
    const float degreesPerSecond = maxSpeed > 0 ? _carController->Machine->CurrentSpeed / maxSpeed * -360 : 0;
    model->rimMaterial->SetFloat(ShaderIDLib::RotationSpeed, degreesPerSecond);
    model->tireMaterial->SetFloat(ShaderIDLib::RotationSpeed, degreesPerSecond);
}

}  // namespace race
