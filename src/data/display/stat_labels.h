#pragma once

#include <string>
#include <string_view>

#include "data/records/enums/car_enums.h"
#include "data/records/record.h"

namespace data {

struct Accessory;
struct AccessoryData;
struct CarBaseIndex;
struct CarData;

/// The stat rows of the menus. Nitro and durability are the other way round than in `StatType`.
enum class CarIndexType { Speed, Acceleration, Nitro, Durable, None };
DESCRIBED_ENUM(CarIndexType);

namespace TUtilitis {

// Whatever is not one of the other three stats gets the label and the colour of speed.

std::string GetCarIndexTypeTxt(CarIndexType type);
/// As "#RRGGBB".
std::string GetCarIndexTypeColor(CarIndexType type);
/// The text in a tag of the stat's colour.
std::string GetCarIndexValueColorTxt(CarIndexType type, std::string_view text);

/// 0 for what is no stat.
float GetCarIndex(const CarBaseIndex& stats, CarIndexType type);
/// The highest that this car can reach; 0 without a car.
float GetCarMaxIndex(const Shared<CarData>& car, CarIndexType type);
/// What the stat does, in a sentence; empty for what is none.
std::string GetCarIndexDescription(CarIndexType type);

// At most two decimals; "-" for what is no stat.
std::string FormatIndexStat(float value, StatType type);
std::string FormatIndexStat(float value, CarIndexType type);

/// The stat that an accessory of this type mainly adds.
CarIndexType GetCarIndexTypeAdd(const Shared<Accessory>& accessory);
/// Always 0: an accessory has no single stat value.
float GetCarIndexValue(const Shared<AccessoryData>& accessoryData, const Shared<CarData>& carData);

}  // namespace TUtilitis

}  // namespace data
