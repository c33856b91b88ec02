#pragma once

#include "data/layer.h"
#include "engine/core/global.h"

namespace data::QuorUtils {

/// What the market's screens leave for each other.
struct MenuFlags {
    /// Scaled milliseconds for which the market stays busy after the server has answered.
    static constexpr int DelayLoadingMarket = 1500;

    bool IsMarketOnOperation = false;  ///< An item is being listed, unlisted or settled, so the sell slots ignore taps.
};

inline MenuFlags& Flags() {
    return Global<MenuFlags>();
}

}  // namespace data::QuorUtils
