#pragma once

#include "data/records/accessories/accessory.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "data/records/values/reward_item.h"

/// The content keys of pictures. content/ui/icons has one for everything in the sample design.
namespace data::IconKeys {

std::string OfCar(const Car& car);
std::string OfFullCar(const Car& car);
/// Cars of one family share the picture of an engine. Empty for an engine without a model.
std::string OfAccessory(const Accessory& accessory);
/// The badge of the set that it belongs to. There is no picture for one that belongs to none.
std::string OfAccessorySet(const Accessory& accessory);
std::string OfChest(const String& chestId);
std::string OfChestDoor(const String& chestId);
/// Empty for a kind of reward that has no picture, and for an unknown car, which is logged, or accessory.
std::string OfReward(const RewardItem& reward);
/// The design of a reward's car. An unknown one is logged.
Shared<Car> CarOfReward(const RewardItem& reward);

}  // namespace data::IconKeys

namespace data::AccessoryHelper {

inline std::string GetAccessoryIconPath(const Shared<Accessory>& accessoryConfig) {
    return IconKeys::OfAccessory(*accessoryConfig);
}

}  // namespace data::AccessoryHelper

namespace data::TUtilitis {

// The keys of the photographs that are taken of an owned car. Empty without a car.
inline std::string GetCarImageKey(const Shared<CarData>& car) {
    return car ? car->InstanceID.Str() : "";
}
inline std::string GetFullCarImageKey(const Shared<CarData>& car) {
    return car ? car->InstanceID + "_FullCar" : "";
}

/// The ending that tells the later ones of a series from the first: "_2", but nothing for 0.
inline std::string FormatId(int id) {
    return id < 1 ? "" : "_" + std::to_string(id);
}

struct DecalRewardId {
    int CarId = 0;
    int DecalType = 0;
};
/// Splits the five digits of a decal's or a surface's id. Throws `ArgumentError` for any other number.
DecalRewardId ConvertRewardId(int rewardId);

}  // namespace data::TUtilitis
