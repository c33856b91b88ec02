#pragma once

#include "race/layer.h"
#include "race/model/car_wheel_model.h"
#include "race/model/vehicle_model_controller.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

/// Lets the shaders of rims and tyres spin them instead, once the race has loaded.
class WheelSpeedController : public Component {
public:
    DESCRIBED(WheelSpeedController);

private:
    void WhenCreated() override;
    void EachFrame() override;
    void WhenDestroyed() override;
    void Init();

    Weak<BaseCarController> _carController;
    Weak<VehicleModelController> _vehicleModelController;
};

}  // namespace race
