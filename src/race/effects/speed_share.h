#pragma once

#include "race/vehicle/base_car_machine.h"

namespace race {

/// The forward speed as a share of the base maximum: above 1 in a boost, below 0 in reverse, and 0 without a maximum.
inline float SpeedShareOf(const BaseCarMachine& machine) {
    return machine.BaseMaxSpeed() > 0 ? machine.ForwardSpeed / machine.BaseMaxSpeed() : 0;
}

}  // namespace race
