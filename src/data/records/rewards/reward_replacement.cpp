/*
 * Assigns wire numbers to the tables that swap rewards for others, and to the stored cars and
 * accessories.
 */
#include "data/records/rewards/reward_replacement.h"

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(ReplaceReward, WIRE(1, ItemID), WIRE(2, Quality), WIRE(3, RewardItems));
DESCRIBE(RewardReplaceConfig, WIRE(1, CarReplaceRewards));
// Keyed by car id alone, whereas a ReplaceReward also carries a quality.
DESCRIBE(ConvertItemToOtherItems, WIRE(1, CarToOthers));
DESCRIBE(RewardDataStored, WIRE(1, ListCarDataStored), WIRE(2, ListAccessoryDataStored));

}  // namespace data
