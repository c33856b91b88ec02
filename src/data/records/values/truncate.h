#pragma once

#include <algorithm>
#include <cmath>
#include <limits>

namespace data {

/// Drops the fraction. Unlike a cast it is defined for every float: what does not fit is clamped, and NaN is 0.
inline int TruncateAmount(float amount) {
    if (std::isnan(amount)) return 0;
    return static_cast<int>(
        std::clamp<double>(amount, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

}  // namespace data
