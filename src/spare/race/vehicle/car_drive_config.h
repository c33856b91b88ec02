#pragma once

#include "engine/math/curve.h"
#include "race/vehicle/base_car_machine.h"

namespace race {

struct CarAccelerationCurve {
    DESCRIBED(CarAccelerationCurve);

    Curve accelerationCurve;
    Curve nitroAccelerationCurve;
};

/// Curves kept for designers; the machine does not read them.
class CarDriveConfig : public Component {
public:
    DESCRIBED(CarDriveConfig);

    CarAccelerationCurve PlayerAccelerationCurve;
    CarAccelerationCurve BotAccelerationCurve;
};

}  // namespace race
