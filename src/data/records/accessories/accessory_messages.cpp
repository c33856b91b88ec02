/*
 * Gives the wire numbers of the requests and replies that equip, lock, add, delete, list and sell
 * accessories.
 */
#include "data/records/accessories/accessory_messages.h"

#include "data/records/accessories/accessory_data.h"
#include "data/wire/describe_record.h"

namespace data {

// Numbers belong to their own record: `accessoryId` is 2 here but 1 in `AccessoryReplaceData`, so
// the two forms are not interchangeable.
DESCRIBE(EquipAccessoryRequest, WIRE(1, carDataInstanceId), WIRE(2, accessoryId), WIRE(3, equipAccessoryId));
DESCRIBE(EquipAccessoriesRequest, WIRE(1, carDataInstanceId), WIRE(2, accessoryIds));
DESCRIBE(AccessoryReplaceData, WIRE(1, accessoryId), WIRE(2, equipAccessoryId));
DESCRIBE(UnEquipAllAccessoryOnCarRequest, WIRE(1, CarInstanceId));
DESCRIBE(ConfirmAccessoriesRequest, WIRE(1, accessoryIds));
DESCRIBE(LockAccessoryRequest, WIRE(1, accessoryId), WIRE(2, isLocked));
DESCRIBE(LockAccessoryResponse, WIRE(1, accessoryData), WIRE(2, isLocked));
// An integer design id, unlike the string `accessoryId` of the neighbouring records.
DESCRIBE(AddAccessoryRequest, WIRE(1, accessoryId));
DESCRIBE(DeleteAccessoryRequest, WIRE(1, carId), WIRE(2, accessoryId));
DESCRIBE(GetAccessoriesResponse, WIRE(1, accessoryDatas));
DESCRIBE(SellAccessoriesRequest, WIRE(1, AccessoryIDSells), WIRE(2, IsOffline));

}  // namespace data
