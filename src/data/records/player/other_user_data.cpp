/*
 * Describes the bundle of replies as nine numbered fields, each a shared pointer to a record
 * defined elsewhere. The header only declares those records, so the includes here bring in their
 * definitions. Some member names differ from their types, as `GetMailPurchaseResponseData` holds a
 * `GetMailResponseData`.
 */
#include "data/records/player/other_user_data.h"

#include "data/records/chests/chest_messages.h"
#include "data/records/event/event_messages.h"
#include "data/records/player/profile.h"
#include "data/records/quest/daily_gift.h"
#include "data/records/quest/quest_messages.h"
#include "data/records/showroom/showroom_messages.h"
#include "data/records/social/friends.h"
#include "data/records/social/mail.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(GetOtherUserDataResponseData, WIRE(1, GetFriendResponseData), WIRE(2, GetDailyGiftResponseData),
         WIRE(3, GetChestResponseData), WIRE(4, GetMailPurchaseResponseData), WIRE(5, GetProfileResponseData),
         WIRE(6, GetQuestsResponseData), WIRE(7, GetEventsResponseData), WIRE(8, GetShowRoomVisitorsResponseData),
         WIRE(9, GetShowRoomDataReponseData));

}  // namespace data
