#pragma once

#include "engine/math/random.h"

namespace engine {

/// The values that something may take by chance. One number is a range that leaves no choice.
struct FloatRange {
    constexpr FloatRange(float value = 0) : Min(value), Max(value) {}
    constexpr FloatRange(float min, float max) : Min(min), Max(max) {}

    float Pick(RandomGenerator& random) const { return Min == Max ? Min : At(random.Value()); }
    float At(float fraction) const { return Math::LerpUnclamped(Min, Max, fraction); }

    float Min;
    float Max;
};

/// One number, or `[min, max]`.
void ReadContent(const Node& node, FloatRange& value);

}  // namespace engine
