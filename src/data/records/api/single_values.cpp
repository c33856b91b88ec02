/*
 * Describes the one-value records for the wire. Each has its value under number 1, so a request
 * and its reply have the same layout.
 */
#include "data/records/api/single_values.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(IntegerRequestData, WIRE(1, Value));
DESCRIBE(IntegerResponseData, WIRE(1, Value));
DESCRIBE(StringRequestData, WIRE(1, Value));
DESCRIBE(StringResponseData, WIRE(1, Value));
DESCRIBE(BooleanRequestData, WIRE(1, Value));
DESCRIBE(BooleanResponseData, WIRE(1, Value));
DESCRIBE(FloatRequestData, WIRE(1, Value));
DESCRIBE(FloatResponseData, WIRE(1, Value));
DESCRIBE(ListIntRequestData, WIRE(1, Value));
DESCRIBE(ListIntResponseData, WIRE(1, Value));

}  // namespace data
