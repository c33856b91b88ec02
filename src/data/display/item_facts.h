#pragma once

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/combat_queries.h"
#include "data/display/level_texts.h"
#include "data/display/names.h"

// What a screen shows of an owned car or accessory.
namespace data::QuorUtils {

// Designs; absent when there is none.
inline Shared<Car> GetCarByCarData(const Shared<CarData>& car) {
    return ConfigData::GetCarById(car->Id);
}
inline Shared<Accessory> GetAccessoryFromAccessoryData(const Shared<AccessoryData>& accessory) {
    return ConfigData::GetAccessoryById(accessory->itemId);
}
inline Shared<Car> GetCarFromAccessory(const Shared<AccessoryData>& accessory) {
    return ConfigData::GetCarById(accessory->carDefaultId);
}
inline Shared<CombatItemInfo> GetAccessoryCombatInfo(const Shared<AccessoryData>& accessory) {
    return ConfigData::GetCombatItemInfoById(accessory->combatItemId);
}

// Those that read a design throw without it.
inline String GetCarName(const Shared<CarData>& car) {
    return GetCarByCarData(car)->Name;
}
inline String GetCarSubName(const Shared<CarData>& car) {
    return car->SubName;
}
inline std::string GetCarQualityTxt(const Shared<CarData>& car) {
    return TUtilitis::GetQualityTxt(car->Quality);
}
inline std::string GetCarLevelTxt(const Shared<CarData>& car) {
    return GetLevelTxt(car->Level);
}

/// The design's, whatever the owned record says.
inline Quality GetAccessoryQuality(const Shared<AccessoryData>& accessory) {
    return GetAccessoryFromAccessoryData(accessory)->Quality;
}
inline std::string GetAccessoryQualityTxt(const Shared<AccessoryData>& accessory) {
    return TUtilitis::GetQualityTxt(GetAccessoryQuality(accessory));
}
inline std::string GetAccessoryCombatItemName(const Shared<AccessoryData>& accessory) {
    return GetI2(GetAccessoryCombatInfo(accessory)->Name);
}
inline int GetCombatItemLevelBoostByAccessoryQuality(const Shared<AccessoryData>& accessory) {
    return ConfigData::GetLevelCombatItem(GetAccessoryQuality(accessory));
}

/// Without the design it logs an error and is empty.
std::string GetAccessoryName(const Shared<AccessoryData>& accessory);

}  // namespace data::QuorUtils

namespace data {

/// The badges of an inventory cell.
enum class ItemState { New, Equiped, Locked };
DESCRIBED_ENUM(ItemState);

namespace AccessoryHelper {

List<ItemState> GetAccessoryState(const Shared<AccessoryData>& accessory);
/// Negative when `x` comes first in a list: the best first, and absent ones last.
int CompairAccessoryDataObject(const Shared<AccessoryData>& x, const Shared<AccessoryData>& y);

}  // namespace AccessoryHelper
}  // namespace data
