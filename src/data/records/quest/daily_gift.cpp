/*
 * Describes the daily gift's configuration, its state as the server replies it, and the requests
 * about it.
 */
#include "data/records/quest/daily_gift.h"

#include "data/records/values/reward_item.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(DailyGiftConfig, WIRE(1, Rewards), WIRE(2, BackupRewards), WIRE(3, OfflineRewards));
DESCRIBE(DailyGiftReward, WIRE(1, Rewards));
DESCRIBE(GetDailyGiftResponseData, WIRE(1, RewardDay), WIRE(2, Claimed), WIRE(3, Rewards), WIRE(4, Given),
         WIRE(5, Day));
// Fields 1 and 2 match the reply above, but 3 is `DayClaim` here and `Rewards` there.
DESCRIBE(DailyGiftRequest, WIRE(1, RewardDay), WIRE(2, Claimed), WIRE(3, DayClaim));
DESCRIBE(ClaimDailyGiftsRequestData, WIRE(1, Day), WIRE(2, Date), WIRE(3, DataVersion), WIRE(4, rewardItems));

}  // namespace data
