/*
 * Registers the names of the car, accessory and stat enums.
 */
#include "data/records/enums/car_enums.h"

#include "engine/core/describe.h"

namespace data {

// Slot values go up in steps of 1000, so they cannot serve as list indices.
DESCRIBE_ENUM(AccessoryType, None, FrontBumper, RearBumper, Fender, Spoiler, Rim, Engine, Hood, Skirt);
// All is -1, so a zero-initialised value means Other, not All.
DESCRIBE_ENUM(CarType, All, Other, Sport, Pickup, HyperCar, Special);
DESCRIBE_ENUM(CarCategory, All, Other, ClassC, ClassB, ClassA, Special);
DESCRIBE_ENUM(CarState, None, Equipped);
DESCRIBE_ENUM(CarSpecialAttributes, None, Subscription);
DESCRIBE_ENUM(StatType, Speed, Acceleration, Durability, Nitro);
DESCRIBE_ENUM(Quality, None, Common, Rare, Epic, Legendary);
DESCRIBE_ENUM(CarRevType, Yellow, Green, Red);
DESCRIBE_ENUM(ItemCategoryType, ItemReal, ItemFake);
DESCRIBE_ENUM(FragmentRetriveType, Store, Craft, Rank, Race);

}  // namespace data
