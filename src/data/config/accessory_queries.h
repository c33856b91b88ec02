#pragma once

#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/enums/car_enums.h"

namespace data::ConfigData {

/// Never throws: absent also without a configuration, or when two accessories share an id.
Shared<Accessory> GetAccessoryById(int idAccessory);
/// Logs an error when there is none.
Shared<Accessory> TryGetAccessory(int id);
Dictionary<int, Shared<Accessory>> GetAccessoriesAll();
List<Shared<Accessory>> GetAccessoryAll();

// Each filter gives a new list.

List<Shared<Accessory>> GetAccessoryByCarId(int carId);
List<Shared<Accessory>> GetAccessoryByCarId(const List<Shared<Accessory>>& accessories, int carId);
List<Shared<Accessory>> GetAccessoryByType(const List<Shared<Accessory>>& accessories, AccessoryType type);
List<Shared<Accessory>> GetAccessoryByType(const List<Shared<Accessory>>& accessories, Quality quality);
List<Shared<Accessory>> GetAccessoriesByQuality(Quality quality);
List<Shared<Accessory>> GetCarAccessories(int carID, AccessoryType type);
/// Null when the configuration has no accessories.
List<Shared<Accessory>> GetCarAllAccessories(int carId);
/// The candidates for a draw, which is left to the caller. Null when the configuration has no accessories.
List<Shared<Accessory>> GetRandomAccessory(int carId, AccessoryType type, Quality quality);
/// Those that fit a configured car.
List<Shared<Accessory>> GetAccessoryAllByCarIdInConfig();

List<Shared<AccessorySet>> GetAccessorySetsByCar(int carId);

/// Made-up owned accessories, for trying out screens.
List<Shared<AccessoryData>> GetListAccessoryFakeData(int totalAccessoryNeed);

}  // namespace data::ConfigData
