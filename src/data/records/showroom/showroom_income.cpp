/*
 * Numbers the messages that show, claim and take showroom income. IncomeSlotData serves both as
 * one slot's line in a list and as the sum that was paid.
 */
#include "data/records/showroom/showroom_income.h"

#include "data/records/showroom/showroom_data.h"
#include "data/records/values/price.h"
#include "data/records/values/reward_item.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(IncomeSlotData, WIRE(1, SlotId), WIRE(2, ShowRoomMoney), WIRE(3, Gold));
DESCRIBE(GetShowRoomIncomeReponse, WIRE(1, IncomeSlotDatas), WIRE(2, RewardItems));
DESCRIBE(ClaimShowRoomIncomeRequest, WIRE(1, claimSlotIds));
DESCRIBE(ClaimShowRoomIncomeResponse, WIRE(1, IncomeClaimed), WIRE(2, ShowRoomData));
DESCRIBE(ReceiveShowRoomIncomeReponse, WIRE(1, ReveiceIncome));
DESCRIBE(StealBenefitsRequest, WIRE(1, OtherAccountID));
// The share comes as a Price here, not as an IncomeSlotData.
DESCRIBE(StealBenefitsReponse, WIRE(1, Reward));

}  // namespace data
