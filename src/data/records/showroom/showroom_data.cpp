/*
 * Numbers the records of a player's showroom. ShowRoomData is the root and holds the items, slots,
 * visitors, points and takings. ShowRoomInfoData is a separate, flat summary.
 */
#include "data/records/showroom/showroom_data.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(ShowRoomData, WIRE(1, AccountID), WIRE(2, Level), WIRE(3, ShowRoomItems), WIRE(4, ReceiveIncomeTimes),
         WIRE(5, FirstTimeEnter), WIRE(6, ShowRoomCarSlots), WIRE(7, ShowRoomVisitors), WIRE(8, CharacterData),
         WIRE(9, ShowRoomPoint), WIRE(10, EarnCoinByItems), WIRE(11, OpenShowRoomDay), WIRE(12, ShowRoomFloor),
         WIRE(13, ReceiveIncomeOtherTimes));
DESCRIBE(ShowRoomItemData, WIRE(1, Type), WIRE(2, InstanceId), WIRE(3, Positon), WIRE(4, Rotation),
         WIRE(5, TimeStartShowOff));
// StartActiveTime is a count of Unix milliseconds, unlike the DateTime in the slot's
// ShowRoomItemData.
DESCRIBE(ShowRoomSlot, WIRE(1, Id), WIRE(2, State), WIRE(3, Data), WIRE(4, StartActiveTime),
         WIRE(5, LevelsSinceEarned));
DESCRIBE(ShowRoomVisitor, WIRE(1, AccountID), WIRE(2, TimeVisitor));
// The total is not listed, since GetTotalPoint adds it up from these three.
DESCRIBE(ShowRoomPoint, WIRE(1, LevelPoint), WIRE(2, CarPoint), WIRE(3, DecorationPoint));
DESCRIBE(ShowRoomEarnCoin, WIRE(1, InstanceId), WIRE(2, EarnCoin));
DESCRIBE(ReceiveIncomeTime, WIRE(1, AccountId), WIRE(2, TimeReceive));
DESCRIBE(ShowRoomCharacterData, WIRE(1, SexType));
// ShowRoomPoint is a plain int here, but a record of three parts in ShowRoomData.
DESCRIBE(ShowRoomInfoData, WIRE(1, AccountID), WIRE(2, NickName), WIRE(3, AvatarID), WIRE(4, BorderID),
         WIRE(5, RegionID), WIRE(6, Level), WIRE(7, Rank), WIRE(8, ShowRoomPoint));

}  // namespace data
