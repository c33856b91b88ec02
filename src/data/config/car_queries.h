#pragma once

#include "data/config/weighted_random.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "data/records/cars/combat_power_config.h"
#include "data/records/enums/car_enums.h"
#include "data/records/player/other_config.h"
#include "data/records/shop/car_pack.h"

namespace data::ConfigData {

// Car models. Whatever goes by id throws `KeyError` when two cars share one.

Shared<Car> GetCarById(int id);
bool CheckCarByIdInConfig(int id);
Shared<Car> GetCarByModel(const String& model);
Dictionary<int, Shared<Car>> GetCarByIdAll();
List<Shared<Car>> GetCarList();
Dictionary<CarType, List<Shared<Car>>> GetCarListByType();
Dictionary<int, List<Shared<Car>>> GetCarListByTier();
/// A new list.
List<Shared<Car>> GetListCarByTier(int tier);
/// A new list of the sports cars, then the pickups, then the hypercars.
List<Shared<Car>> GetCars();
/// In order of first appearance.
List<int> GetListTierId();
/// Every category, `All` last.
List<CarCategory> GetListCarCategory();
/// `Other` for an unknown car.
CarType GetCarTypeById(int id);
/// By the type's name within the model key.
CarType GetCarTypeByModel(const String& modelName);
/// Draws the quality of a generated car.
Extensions::RandomComponent<Quality> GetCarRandomComponents();

// Car packs. Of two with one id, the first counts.

Shared<CarPack> GetCarPackById(int id);
/// The same as `GetCarPackById`: the argument is a pack id.
Shared<CarPack> GetCarPackByCarID(int packID);
Dictionary<int, Shared<CarPack>> GetCarPackByIdAll();
/// By group.
Dictionary<int, List<Shared<CarPack>>> GetCarPackAll();
/// A new list of the packs of all groups.
List<Shared<CarPack>> GetListCarPackIap();

// A new account.

Shared<DataNewAccount> GetNewAccountData();
/// Its first car; absent when it has none.
Shared<CarData> GetCarAccountNew();
Shared<Car> GetCarAccountNewInfo();
/// Its first car; throws when it has none.
Shared<CarData> GetCarDefault();
/// 101 without new-account data.
int GetCarDefaultId();

// Durability, to one decimal.

float GetDurableIndex(const Shared<AccessoryData>& accessoryData, const Shared<CarData>& carData);
/// The base durability of the car's design.
float GetDurableIndex(float stunTime, const Shared<CarData>& carData);
float GetDurableIndex(float stunTime);

// Payload. A failure logs a warning and gives 0.

/// What the car can carry: its own table if it has one, else its tier's.
int GetCarPayloadCapacity(const Shared<CarData>& carData);
/// What an accessory weighs.
int GetAccessoryPayloadCapacity(Quality quality);
/// Goes by the quality of the accessory's design.
int GetAccessoryPayloadCapacity(const Shared<AccessoryData>& accessoryData);

// Combat power. A multiplier that is not configured is 1.

Shared<CombatPowerConfig> GetCombatPowerConfig();
float GetEnginePowerMultiplier(int carId);
float QualityCPMultiplier(Quality quality);

}  // namespace data::ConfigData
