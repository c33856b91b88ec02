#pragma once

#include "data/records/cars/car_base_index.h"
#include "data/records/enums/car_enums.h"
#include "data/records/record.h"

namespace data {

/// What remote configuration overrides of one car model. A value of 0, or a range of (0, 0), is no override.
struct CarIndexRemote {
    DESCRIBED(CarIndexRemote);

    int CarId{};
    Shared<data::CarBaseIndex> CarBaseIndex{};
    Dictionary<Quality, Shared<BaseCarMaxIndex>> BaseCarMaxIndices{};
    float PercentSpeedOnNitro{};
    float PercentAccelerationOnNitro{};
};

}  // namespace data
