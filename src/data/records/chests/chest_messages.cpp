/*
 * Describes the messages that list and open chests for the wire. A single opening can carry
 * rewards already drawn offline, while the bulk request holds just amounts by chest id and a flag.
 */
#include "data/records/chests/chest_messages.h"

#include "data/records/chests/chest_config.h"
#include "data/records/chests/chest_reward.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(GetChestResponseData, WIRE(1, CarChestItems), WIRE(2, AccessoryChestItems), WIRE(3, FreeChestInShopItems),
         WIRE(4, FreeChestOtherItems));
DESCRIBE(OpenChestRequestData, WIRE(1, ChestType), WIRE(2, ChestAmount), WIRE(3, ChestId), WIRE(4, IsOffline),
         WIRE(5, ChestRewards), WIRE(6, OpenedAt));
DESCRIBE(OpenMultipleChestRequestData, WIRE(1, ChestDatas), WIRE(2, IsExpected));
// `ChestReward` is a list, while both attempt counts are single ints, not maps by id.
DESCRIBE(OpenChestResponseData, WIRE(1, ChestReward), WIRE(2, OpenChestAttemptsById), WIRE(3, OpenChestFinalPrice),
         WIRE(4, OpenChestAttemptsForSpecialRewardById));

}  // namespace data
