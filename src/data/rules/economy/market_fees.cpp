/*
 * Splits a listing price into the market's fee and the seller's share, adds the deposit, and
 * counts the free sell slots. Fees are rounded up, and the share is the remainder, so the two add
 * up to the price.
 */
#include "data/rules/economy/market_fees.h"

#include "data/config/shop_queries.h"
#include "engine/core/log.h"
#include "engine/math/scalar.h"

namespace data::QuorUtils {

ListingFees GetMarketListingFinalResultUpdate(int listingPrice, bool isHalfDay) {
    const int price = std::max(1, listingPrice);
    // A price of 95 gives a fee of 10 and leaves 85.
    const int fee = Math::CeilToInt(static_cast<float>(price) * 0.1f);
    return {fee, isHalfDay ? 10 : 20, price - fee};
}

ListingFees GetMarketListingFinalResult(int listingPrice, bool isHalfDay) {
    const int price = std::max(1, listingPrice);
    const int fee = Math::CeilToInt(static_cast<float>(price) * 0.2f);
    const float percent = static_cast<float>(price) * 0.01f;
    // At a price of 250 the deposit is 3 for half a day and 4 for a full one.
    return {fee, Math::CeilToInt((isHalfDay ? 1 : 1.5f) * percent), price - fee};
}

int GetFreeSlotFromConfig() {
    int count = 2;
    Guarded("GetFreeSlotFromConfig", [&] {
        count = ConfigData::GetMarketSlotsConfig().Count([](const auto& slot) { return slot->Price->Gold == 0; });
    });
    return count;
}

}  // namespace data::QuorUtils
