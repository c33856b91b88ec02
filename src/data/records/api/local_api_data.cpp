/*
 * Gives a waiting offline call its wire form, including its id and set-aside mark.
 */
#include "data/records/api/local_api_data.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(LocalAPIData, WIRE(1, reqData), WIRE(2, apiName), WIRE(3, bytes), WIRE(4, requestId), WIRE(5, isSetAside));

}  // namespace data
