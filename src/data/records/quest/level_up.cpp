/*
 * Ties the level-up records to their wire numbers, which must keep their meaning because data
 * written under a number is read back by it.
 */
#include "data/records/quest/level_up.h"

#include "data/records/values/reward_item.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(LevelUpReward, WIRE(1, Exp), WIRE(2, Rewards));
DESCRIBE(LevelUpRequestData, WIRE(1, IsX2Reward), WIRE(2, ClaimedAt));
DESCRIBE(LevelUpRewardResponseData, WIRE(1, NewLevel), WIRE(2, NewExp), WIRE(3, QuantityReward), WIRE(4, IsLocal));

}  // namespace data
