/*
 * Numbers the requests and replies about showrooms. An upgrade answers with the whole showroom,
 * whereas activating, cancelling and unlocking answer with the list of slots. Choosing a character
 * and asking for one return the same record type.
 */
#include "data/records/showroom/showroom_messages.h"

#include "data/records/rank/leaderboard.h"
#include "data/records/showroom/showroom_data.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(GetShowRoomDataRequest, WIRE(1, AccountID));
DESCRIBE(GetShowRoomDataReponse, WIRE(1, ShowRoomData));
DESCRIBE(UpgradeShowRoomLevelResponse, WIRE(1, ShowRoomData));
DESCRIBE(ActiveShowRoomSlotRequest, WIRE(1, ActiveSlotIds));
DESCRIBE(ActiveShowRoomSlotResponse, WIRE(1, ShowRoomSlots));
DESCRIBE(CancelShowRoomSlotRequest, WIRE(1, CancelSlotIds));
DESCRIBE(CancelShowRoomSlotResponse, WIRE(1, ShowRoomSlots));
DESCRIBE(UnlockSlotRequest, WIRE(1, SlotID));
DESCRIBE(UnlockSlotReponse, WIRE(1, ShowRoomSlots));
DESCRIBE(SelectShowRoomSexRequest, WIRE(1, sexType));
DESCRIBE(SelectShowRoomSexReponse, WIRE(1, characterData));
DESCRIBE(GetShowRoomCharacterDataRequest, WIRE(1, AccountID));
DESCRIBE(GetShowRoomCharacterDataReponse, WIRE(1, characterData));
DESCRIBE(ShowRoomVisitTime, WIRE(1, PlayerData), WIRE(2, VisitTime));
DESCRIBE(GetShowRoomVisitHistoryReponse, WIRE(1, VisitTimes));
// A ranking and the player's own line in it are not numbered side by side: world has 1 and 3,
// friends 2 and 4, region 5 and 6.
DESCRIBE(GetShowRoomRankReponse, WIRE(1, ShowRoomWorldRanks), WIRE(2, ShowRoomFriendRanks), WIRE(3, PlayerWorldRank),
         WIRE(4, PlayerFriendRank), WIRE(5, ShowRoomRegionRanks), WIRE(6, PlayerRegionRank));
// This is the one list here that sets SkipsNulls; the others keep the default.
DESCRIBE(GetFriendShowRoomResponse, WIRE(1, FriendShowRoomData).With(SkipsNulls));

}  // namespace data
