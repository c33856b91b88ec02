#pragma once

#include <algorithm>
#include <array>

#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"

// An owned accessory has a roll for each stat, which picks a value in its design's range.
namespace data {

/// A roll below 0 means that the accessory lacks the stat; one above 1 counts as 1.
inline float RolledValue(Vector2D range, float roll) {
    return roll < 0 ? 0 : range.At(std::min(roll, 1.0f));
}

namespace TUtilitis {

/// 0 for an unknown design or stat.
float GetAccessoryIndexByType(const Shared<AccessoryData>& accessory, StatType type);

}  // namespace TUtilitis

namespace QuorUtils {

/// Halves go to the even digit.
float RoundDecimal(float value, int decimalNumber);
/// In the order of `StatType`, to two decimals. Throws for an unknown design.
std::array<float, 4> GetAccessoryBaseIndexStat(const Shared<AccessoryData>& accessory);

}  // namespace QuorUtils

namespace AccessoryHelper {

struct RolledRange {
    Vector2D Range;
    float Roll = 0;
};
/// Nothing for what is no stat.
std::optional<RolledRange> GetRangeValue(const AccessoryData& accessory, StatType statType,
                                         const AccessoryBaseInfo& ranges);

/// To two decimals; empty for an unknown design. Here only a roll of -1 means none, and others are not clamped.
Dictionary<StatType, float> GetAccessoryStatValue(const Shared<AccessoryData>& accessory);

}  // namespace AccessoryHelper
}  // namespace data
