/*
 * Describes the four car stats and their ranges for the wire, and adds two sets of stats field by
 * field.
 */
#include "data/records/cars/car_base_index.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(CarBaseIndex, WIRE(1, Speed), WIRE(2, Acceleration), WIRE(3, Nitro), WIRE(4, Durable));
// Durable is numbered before nitro here, the reverse of `CarBaseIndex`.
DESCRIBE(BaseCarMaxIndex, WIRE(1, Speed), WIRE(2, Acceleration), WIRE(3, Durable), WIRE(4, Nitro));

CarBaseIndex CarBaseIndex::operator+(const CarBaseIndex& other) const {
    return {Speed + other.Speed, Acceleration + other.Acceleration, Nitro + other.Nitro, Durable + other.Durable};
}

}  // namespace data
