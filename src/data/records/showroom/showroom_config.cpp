/*
 * Numbers the showroom's design records. ShowRoomConfig is the root, with lists of levels and
 * extra floors, and each level holds a ShowRoomLevelInfor. The chest records stand outside that
 * tree.
 */
#include "data/records/showroom/showroom_config.h"

#include "data/records/values/price.h"
#include "data/wire/describe_record.h"

namespace data {

// Numbers 6 to 12 are tables of one type, so swapped entries would still compile. The coin tables
// run level, quality, tier, but the decoration tables run tier, quality, level.
DESCRIBE(ShowRoomConfig, WIRE(1, RequiresOwnNumberCar), WIRE(2, RequiresPassMatch), WIRE(3, MaxCarSlot),
         WIRE(4, ShowRoomlevels), WIRE(5, ChangeCharacterPrice), WIRE(6, RewardCoinByCarLevel),
         WIRE(7, RewardGoldByLevel), WIRE(8, RewardCoinByCarQuality), WIRE(9, RewardCoinByCarTier),
         WIRE(10, DecoPointByCarTier), WIRE(11, DecoPointByCarQuality), WIRE(12, DecoPointByCarLevel),
         WIRE(13, DecoPointByObject), WIRE(14, ShowRoomFloors));
DESCRIBE(ShowRoomlevel, WIRE(1, MaxSlot), WIRE(2, MaxShowOffTime), WIRE(3, BaseModel), WIRE(4, MaxReceiveTimeOnceDay),
         WIRE(5, UnlockSlotPrice), WIRE(6, UpdatePrice), WIRE(7, IncomeBonusPercent), WIRE(8, BaseDecorationPoint),
         WIRE(9, ShowRoomLevelInfor));
DESCRIBE(ShowRoomLevelInfor, WIRE(1, MaxSlot), WIRE(2, MaxFloor), WIRE(3, Area), WIRE(4, MaxDecorObject));
DESCRIBE(ShowRoomFloor, WIRE(1, UnlockLevel), WIRE(2, MaxSlot), WIRE(3, UnlockPrice));
DESCRIBE(ShowroomChestItemInfo, WIRE(1, ChestId), WIRE(2, ItemQuantity), WIRE(3, CurrencyId), WIRE(4, ChestPrice),
         WIRE(5, ChestType));
DESCRIBE(ShowroomChestRewardQualityIds, WIRE(1, Quality), WIRE(2, ChestIds));

}  // namespace data
