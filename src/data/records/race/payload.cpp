/*
 * Both car tables have one type; swapping 1 and 3 would read tiers as car ids.
 */
#include "data/records/race/payload.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(PayloadCapacityConfig, WIRE(1, CarPayloadCapacity), WIRE(2, AccessoryPayloadCapacity),
         WIRE(3, CarPayloadByCarId));

}  // namespace data
