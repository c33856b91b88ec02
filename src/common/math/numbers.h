#pragma once

#include <algorithm>
#include <cmath>
#include <optional>
#include <span>

#include "common/math/math_extend.h"
#include "engine/core/described.h"
#include "engine/math/curve.h"
#include "engine/math/rect.h"

// Ranges, comparisons and units.

namespace common {

enum class ConditionType { Equal, Less, LessOrEqual, Greater, GreaterOrEqual };
DESCRIBED_ENUM(ConditionType);

namespace Helper {

inline float ConvertMsToKmH(float metresPerSecond) {
    return metresPerSecond * MathExtend::MeterPerSecondToKmPerHour;
}
inline float ConvertKmhToMs(float kilometresPerHour) {
    return kilometresPerHour / MathExtend::MeterPerSecondToKmPerHour;
}

/// The last of the ascending thresholds that lies below the distance; 0 when none does, and -1 when there are none.
int GetLOD(float distance, std::span<const float> lodDistanceThreshold);

/// The time at which a rising curve reaches `key`; -1 when it does not between the two times.
float RevertEvaluate(const Curve& curve, float key, float leftTime, float rightTime);

}  // namespace Helper

/// A vector as a range has its ends in either order.
namespace TorvicExtensions {

inline float Min(Vector2 range) {
    return std::min(range.x, range.y);
}
inline float Max(Vector2 range) {
    return std::max(range.x, range.y);
}
inline float Length(Vector2 range) {
    return Max(range) - Min(range);
}
inline Vector2 Reverse(Vector2 range) {
    return {range.y, range.x};
}
inline bool IsInRange(float value, float min, float max) {
    return min <= value && value <= max;
}
inline bool IsInRange(float value, Vector2 range) {
    return IsInRange(value, Min(range), Max(range));
}

/// Only 0 is divisible by 0.
constexpr bool DivisibleFor(int target, int divisor) {
    return divisor == 0 ? target == 0 : divisor == -1 || target % divisor == 0;
}

}  // namespace TorvicExtensions

namespace QuorUtilGP {

using Math::Sign;
inline float Abs(float value) {
    return std::abs(value);
}

/// Throws `RangeError` for an unknown type.
template <class T>
bool Compare(const T& value, ConditionType compareType, const T& with) {
    switch (compareType) {
        case ConditionType::Equal: return value == with;
        case ConditionType::Less: return value < with;
        case ConditionType::LessOrEqual: return value <= with;
        case ConditionType::Greater: return value > with;
        case ConditionType::GreaterOrEqual: return value >= with;
    }
    throw RangeError("Invalid comparison type. (compareType)");
}
/// Equal is closer than `epsilon`. An unknown type gives false.
bool Compare(int value, ConditionType compareType, int with, float epsilon);

/// What is left of an effect when a share of it is resisted. A share above 1 is warned of, and counts as 1.
float IncludeDurable(float value, float durable);

}  // namespace QuorUtilGP

namespace HelperBuilder {

/// What is left out stays as it is.
struct RectChange {
    std::optional<float> x, y, width, height;
};

/// Replaces: `With(rect, {.width = 10})`.
Rect With(Rect target, const RectChange& values);
/// Adds.
Rect Bouns(Rect target, const RectChange& amounts);

}  // namespace HelperBuilder
}  // namespace common
