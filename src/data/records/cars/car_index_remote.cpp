/*
 * Describes the remote overrides of one car with `FIELD`, which takes no number, unlike `WIRE`.
 */
#include "data/records/cars/car_index_remote.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(CarIndexRemote, FIELD(CarId), FIELD(CarBaseIndex), FIELD(BaseCarMaxIndices), FIELD(PercentSpeedOnNitro),
         FIELD(PercentAccelerationOnNitro));

}  // namespace data
