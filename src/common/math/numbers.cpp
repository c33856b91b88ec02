/*
 * Picks levels by distance, inverts curves, and compares and adjusts values, all without state.
 */
#include "common/math/numbers.h"

#include "engine/core/describe.h"

namespace common {

DESCRIBE_ENUM(ConditionType, Equal, Less, LessOrEqual, Greater, GreaterOrEqual);

int Helper::GetLOD(float distance, std::span<const float> lodDistanceThreshold) {
    const int count = static_cast<int>(lodDistanceThreshold.size());
    for (int level = 0; level < count; ++level) {
        // For thresholds {10, 20, 30}, distance 25 stops at 30 and gives 1, while 5 stops at once
        // and is held at 0. Distance 35 passes them all and gives 2.
        if (!(lodDistanceThreshold[level] < distance)) return std::max(level - 1, 0);
    }
    return count - 1;
}

// Halves the interval until the curve at either end or the middle is close to `key`. The limit on
// halvings ends the search when the key is out of reach.
float Helper::RevertEvaluate(const Curve& curve, float key, float leftTime, float rightTime) {
    constexpr int maxHalvings = 30;
    for (int halving = 0; halving < maxHalvings; ++halving) {
        const float middle = (leftTime + rightTime) * 0.5f;
        for (const float time : {leftTime, rightTime, middle}) {
            if (Math::Approximately(curve.Evaluate(time), key)) return time;
        }
        (curve.Evaluate(middle) < key ? leftTime : rightTime) = middle;
    }
    return -1;
}

bool QuorUtilGP::Compare(int value, ConditionType compareType, int with, float epsilon) {
    // Subtracted as doubles, since the difference of two distant ints can overflow.
    if (compareType == ConditionType::Equal) return std::abs(static_cast<double>(value) - with) < epsilon;
    // The check keeps an unknown type from reaching the template, which would throw.
    return IsEnumMember(compareType) && Compare(value, compareType, with);
}

float QuorUtilGP::IncludeDurable(float value, float durable) {
    if (durable > 1) {
        durable = 1;
        Log::Warning("Check durable value: {}", durable);
    }
    return (1 - durable) * value;
}

Rect HelperBuilder::With(Rect target, const RectChange& values) {
    return {values.x.value_or(target.x), values.y.value_or(target.y), values.width.value_or(target.width),
            values.height.value_or(target.height)};
}

Rect HelperBuilder::Bouns(Rect target, const RectChange& amounts) {
    // Amounts left out become those of an empty rectangle, so they add nothing.
    const Rect added = With({}, amounts);
    return {target.x + added.x, target.y + added.y, target.width + added.width, target.height + added.height};
}

}  // namespace common
