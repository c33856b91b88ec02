/*
 * Gives the chest draw tables their wire numbers.
 */
#include "data/records/chests/gacha_config.h"

#include "data/wire/describe_record.h"

namespace data {

// The numbers run from 1 to 19 in the header's member order. Both ends must agree on them, and
// several tables share a type, such as 2, 11, 16 and 19, so their types alone would not reveal a
// swap.
DESCRIBE(GachaConfig, WIRE(1, GachaRandomRate), WIRE(2, UnownedCarAccessoryUnlockRateByMap),
         WIRE(3, AccessoryUnlockRateByType), WIRE(4, AccessoryUnlockRateByQuality),
         WIRE(5, AccessoryLevelUpUnlockRateByItem), WIRE(6, AccessoryLevelIncreaseForItemByAccessoryQuality),
         WIRE(7, ExtraIndicesCountByAccessoryQuality), WIRE(8, StatTypeUnlockRate),
         WIRE(9, StatTypeUnlockRateWhenFirstUnlockIsSpeed), WIRE(10, NumberAccessoryUnlock),
         WIRE(11, BlueprintUnlockRateOfCarByMap), WIRE(12, NumberBlueprintUnlockRateByCar),
         WIRE(13, ItemsByItemWareHouse), WIRE(14, ItemWareHouseUnlockRate), WIRE(15, CarUnlockRateByQuality),
         WIRE(16, CarUnlockRateByMap), WIRE(17, NumberItemUnlock), WIRE(18, AccessoryStatMapping),
         WIRE(19, CarUnlockRateByMapForSpecialReward));

}  // namespace data
