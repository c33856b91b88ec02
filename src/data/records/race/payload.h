#pragma once

#include "data/records/enums/car_enums.h"
#include "data/records/record.h"

namespace data {

/// The payload that cars carry and accessories use.
struct PayloadCapacityConfig {
    DESCRIBED(PayloadCapacityConfig);

    Dictionary<int, Dictionary<Quality, int>> CarPayloadCapacity{};  ///< By tier.
    Dictionary<Quality, int> AccessoryPayloadCapacity{};
    Dictionary<int, Dictionary<Quality, int>> CarPayloadByCarId{};  ///< Takes precedence over the tier's entry.
};

}  // namespace data
