/*
 * Gives the messages for upgrading, equipping, locking, renaming, merging, fetching and selling
 * cars their wire numbers. The batch messages wrap lists of the single ones, so
 * `GetCarDatasRequest` carries `GetCarDataRequest` entries and its response follows the same
 * pattern.
 */
#include "data/records/cars/car_messages.h"

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(UpgradeCarRequest, WIRE(1, CarInstanceId), WIRE(2, LevelUpgrade), WIRE(3, PriceType), WIRE(4, IsOffline));
DESCRIBE(EquipCarRequest, WIRE(1, CarInstanceId));
DESCRIBE(LockCarRequest, WIRE(1, CarInstanceID), WIRE(2, IsLocked));
DESCRIBE(ChangeCarSubNameRequest, WIRE(1, CarInstanceId), WIRE(2, SubName));
// `IsOffline` follows the other fields, so its number depends on the message: 2 here and in
// `SellCarsRequest`, but 4 in `UpgradeCarRequest`.
DESCRIBE(MergeCarFragmentRequest, WIRE(1, CarData), WIRE(2, IsOffline));
DESCRIBE(MergeCarFragmentResponse, WIRE(1, CarData));
DESCRIBE(GetCarDataRequest, WIRE(1, CarInstanceId), WIRE(2, AccountId));
DESCRIBE(GetCarDatasRequest, WIRE(1, DataRequests));
DESCRIBE(GetCarDataResponse, WIRE(1, AccountId), WIRE(2, CarData), WIRE(3, AccessoryDatas));
DESCRIBE(GetCarDatasResponse, WIRE(1, DataResponses));
DESCRIBE(GetCarByLocalDataRequest, WIRE(1, CarConfigRequests));
DESCRIBE(GetBlueprintRequestData, WIRE(1, BlueprintUnlock));
DESCRIBE(GetInventoryResponseData, WIRE(1, CarFragments));
DESCRIBE(SellCarsRequest, WIRE(1, CarIDSells), WIRE(2, IsOffline));

}  // namespace data
