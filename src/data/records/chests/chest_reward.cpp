#include "data/records/chests/chest_reward.h"

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(ChestReward, WIRE(1, AccessoryDatas), WIRE(2, CarBlueprint), WIRE(3, CarData), WIRE(4, RewardItem));
DESCRIBE(RewardInChest, WIRE(1, AccessoryIds), WIRE(2, CarBlueprint), WIRE(3, CarId));

void ChestReward::CLone(const Shared<ChestReward>& source) {
    // A null list stays null, distinct from an empty one. `source` itself must be present.
    AccessoryDatas = source->AccessoryDatas.IsNull() ? nullptr : source->AccessoryDatas.Copy();
    CarBlueprint = source->CarBlueprint ? source->CarBlueprint->Clone() : nullptr;
    CarData = source->CarData ? source->CarData->Clone() : nullptr;
    RewardItem = source->RewardItem ? source->RewardItem->Clone() : nullptr;
}

}  // namespace data
