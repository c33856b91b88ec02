#pragma once

#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/enums/car_enums.h"
#include "net/layer.h"

namespace net::DataManagerStatic {

// The accessories that the player owns. Nothing here calls the server or saves; "accessory_operations.h" does.

using Accessories = List<Shared<AccessoryData>>;

/// The player's own list, in the order received.
Accessories AccessoryDataOwnerList();
Shared<AccessoryData> GetAccessoryDataByInstanceId(const String& instanceId);
/// Absent for one that the player does not own.
Shared<Accessory> DesignOfOwnedAccessory(const String& instanceId);

// The four indexes share the owned records, and leave out those without a design. A car is given by its design's id.
// `isReset` rebuilds the index, which empties the dictionary that earlier callers hold.
Dictionary<AccessoryType, Accessories> GetAllAccessoryOwnedByType(bool isReset = false);
Dictionary<int, Accessories> GetAllAccessoryOwnedByCar(bool isReset = false);
Dictionary<AccessoryType, Accessories> GetAllAccessoryNewByType(bool isReset = false);
/// Only for cars that the player owns.
Dictionary<int, Accessories> GetAllAccessoryNewByCar(bool isReset = false);
/// Rebuilds all four and tells the garage.
void UpdateListAccessoryData();

/// The design ids of the cars that owned accessories fit.
List<int> GetListCarOnAccessory();
Dictionary<AccessoryType, Accessories> GetAccessoryDataOwnedByCar(int idCar);

// What is fitted to an owned car. Of two in one slot, the earlier one counts.
Accessories GetListAccessoryEquipOnCar(const String& carInstanceId);
Dictionary<AccessoryType, Shared<AccessoryData>> GetAccessoryDataEquipByCar(const String& carInstanceId);
/// For the equipped car.
Dictionary<AccessoryType, Shared<AccessoryData>> GetListAccessoryDataEquip();
Shared<AccessoryData> GetAccessoryCarEquip(const String& carInstanceId, AccessoryType accessoryType);

/// Keeps only the first stat that it has of speed, acceleration, nitro and durability.
void ValidateAccessoryData(const Shared<AccessoryData>& accessoryData);
void ValidateAccessoryListData();

/// Those without an instance id are dropped, from the caller's list too.
void AddAccessoryData(Accessories accessoryDatas);
/// For accessories that have been added or removed: the collection and the garage follow.
void AccessoriesHaveChanged(const Accessories& added, const Accessories& removed);

}  // namespace net::DataManagerStatic
