/*
 * Describes the collection records for the wire, and makes and matches collected entries from
 * owned cars and accessories. `From` turns an owned item into an entry, and the comparisons tell
 * whether an entry already stands for such an item.
 */
#include "data/records/quest/collection.h"

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/records/values/reward_item.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(CarCollectedData, WIRE(1, Id), WIRE(2, Quality), WIRE(3, IsNewlyCollected));
// `IsNewlyCollected` is 2 and `Quality` 3 here, the reverse of `CarCollectedData`.
DESCRIBE(AccessoryCollectedData, WIRE(1, Id), WIRE(2, IsNewlyCollected), WIRE(3, Quality));
DESCRIBE(CollectionData, WIRE(1, CarsCollected), WIRE(2, AccessoriesCollected));
DESCRIBE(CollectionConfig, WIRE(1, CarCollectionRewards), WIRE(2, AccessoryCollectionRewards));
DESCRIBE(CarCollectionReward, WIRE(1, CarId), WIRE(2, Quality), WIRE(3, RewardItems));
DESCRIBE(AccessoryCollectionReward, WIRE(1, AccessoryId), WIRE(2, Quality), WIRE(3, RewardItems));

Shared<CarCollectedData> CarCollectedData::From(const CarData& car) {
    return New<CarCollectedData>({.Id = car.Id, .Quality = car.Quality, .IsNewlyCollected = true});
}

bool CarCollectedData::operator==(const CarData& car) const {
    // `IsNewlyCollected` is left out, so a seen entry still matches. The hash in the header uses
    // the same two members and must change with this.
    return Id == car.Id && Quality == car.Quality;
}

Shared<AccessoryCollectedData> AccessoryCollectedData::From(const AccessoryData& accessory) {
    // The source calls its id `itemId`, unlike a car's `Id`.
    return New<AccessoryCollectedData>(
        {.Id = accessory.itemId, .IsNewlyCollected = true, .Quality = accessory.Quality});
}

bool AccessoryCollectedData::operator==(const AccessoryData& accessory) const {
    return Id == accessory.itemId;
}

}  // namespace data
