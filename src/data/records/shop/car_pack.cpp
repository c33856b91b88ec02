/*
 * Gives the car pack, and the request and response that buy one, their wire numbers, which start
 * from 1 in each record.
 */
#include "data/records/shop/car_pack.h"

#include "data/records/cars/car_data.h"
#include "data/records/values/unlock_object.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(CarPack, WIRE(1, Id), WIRE(2, CarData), WIRE(3, Price), WIRE(4, UnlockRequirement));
DESCRIBE(BuyCarPackRequest, WIRE(1, PackId), WIRE(2, PriceType), WIRE(3, IsOffline), WIRE(4, InstanceId));
DESCRIBE(BuyCarPackResponse, WIRE(1, CarData));

}  // namespace data
