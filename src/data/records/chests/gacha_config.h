#pragma once

#include "data/records/enums/car_enums.h"
#include "data/records/enums/combat_enums.h"
#include "data/records/enums/economy_enums.h"
#include "data/records/record.h"

namespace data {

/// The draw tables of one chest. Every float is a relative weight; "ByMap" tables go by campaign map, then car id.
struct GachaConfig {
    DESCRIBED(GachaConfig);

    Dictionary<GachaRandomType, float> GachaRandomRate{};  ///< Of each branch of the draw.
    Dictionary<int, Dictionary<int, float>> UnownedCarAccessoryUnlockRateByMap{};
    Dictionary<int, Dictionary<AccessoryType, float>> AccessoryUnlockRateByType{};  ///< By car id.
    Dictionary<Quality, float> AccessoryUnlockRateByQuality{};
    Dictionary<int, float> AccessoryLevelUpUnlockRateByItem{};  ///< By starting level.
    Dictionary<Quality, int> AccessoryLevelIncreaseForItemByAccessoryQuality{};
    Dictionary<Quality, int> ExtraIndicesCountByAccessoryQuality{};
    Dictionary<StatType, float> StatTypeUnlockRate{};
    Dictionary<StatType, float> StatTypeUnlockRateWhenFirstUnlockIsSpeed{};
    int NumberAccessoryUnlock{};  ///< The most accessories that one draw gives.
    Dictionary<int, Dictionary<int, float>> BlueprintUnlockRateOfCarByMap{};
    /// By car id, then number of fragments.
    Dictionary<int, Dictionary<int, float>> NumberBlueprintUnlockRateByCar{};
    Dictionary<BunkerType, List<int>> ItemsByItemWareHouse{};  ///< Combat item ids.
    Dictionary<BunkerType, float> ItemWareHouseUnlockRate{};
    Dictionary<Quality, float> CarUnlockRateByQuality{};
    Dictionary<int, Dictionary<int, float>> CarUnlockRateByMap{};
    int NumberItemUnlock{};                                      ///< Combat items on a drawn car.
    Dictionary<AccessoryType, StatType> AccessoryStatMapping{};  ///< The main stat of each slot.
    Dictionary<int, Dictionary<int, float>> CarUnlockRateByMapForSpecialReward{};
};

}  // namespace data
