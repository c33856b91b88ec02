#pragma once

#include <string>

#include "engine/core/described.h"
#include "race/layer.h"

namespace race {

/// The names of a car's four kinds of stat, for the data that balances bots.
struct CarCategoryStatLabels {
    DESCRIBED(CarCategoryStatLabels);

    std::string SpeedLabel = "Speed";
    std::string AccelerationLabel = "Acceleration";
    std::string DurabilityLabel = "Durability";
    std::string NitroLabel = "Nitro";
};

}  // namespace race
