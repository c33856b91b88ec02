#pragma once

#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "net/http/api_call.h"

namespace net::DataManagerStatic {

// The cars that the player owns, and the one to race with. Buying and selling is in "garage.h".

/// The player's own list.
List<Shared<CarData>> CarDataOwnerList();
Shared<CarData> GetCarDataById(const String& carInstanceId);
// These two go by the design's id.
bool IsCarOwned(int id);
bool IsCarInListData(int id, const List<Shared<CarData>>& carDatas);

/// The car to race with, if there is one. It is remembered until `isReset`.
Shared<CarData> GetCarDataEquipped(bool isReset);
Shared<CarData> CarDataEquip();
bool IsCarEquipped(const String& instanceId);
/// Its design. Never throws.
Shared<Car> GetCarEquipInfo();
/// With its accessories.
int GetCarEquippedPower();

ApiCall<> EquipCar(String carInstanceId);
/// Announces the equipped car's power in the next frame.
Task<> OnCarEquippedPowerChange();

// These two do not save.
/// The player then also owns what the cars wear. Invalid cars are dropped, from the caller's list too.
void AddCarData(List<Shared<CarData>> carDatas);
/// For cars that have been added or removed: the collection, the showroom and the garage follow.
void CarsHaveChanged(const List<Shared<CarData>>& added, const List<Shared<CarData>>& removed);

/// Drops the cars that have no instance id or no design.
void ValidatePlayerCarData();
/// The same, and equips the first car if none is.
Task<> ValidateCarDataEquip();

/// Starts loading the picture of each car.
void CacheCarIcon();

}  // namespace net::DataManagerStatic
