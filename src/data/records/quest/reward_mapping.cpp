#include "data/records/quest/reward_mapping.h"

#include "data/wire/describe_record.h"

namespace data {

// Three currencies share one list type, so swapping two numbers would still decode, with the wrong
// icons.
DESCRIBE(RewardMapping, WIRE(1, GoldRewardMapping), WIRE(2, CashRewardMapping), WIRE(3, ShowroomMoneyRewardMapping));
DESCRIBE(RewardMappingItem, WIRE(1, Price), WIRE(2, Path));

}  // namespace data
