#pragma once

#include "data/records/values/price.h"

namespace data::QuorUtils {

inline Shared<Price> ProducePrice(int ads, int cash, int gold) {
    return New<Price>({.Cash = cash, .Gold = gold, .Ads = ads});
}

inline int GetIntPrice(const Shared<Price>& price) {
    return price->GetIntPrice();
}

/// All in gold.
struct ListingFees {
    bool operator==(const ListingFees&) const = default;

    int TransactionFee = 0;
    int DepositFee = 0;  ///< Paid on listing.
    int ReceiveAmount = 0;
};

/// The market's rule: a tenth of the price, and a fixed deposit.
ListingFees GetMarketListingFinalResultUpdate(int listingPrice, bool isHalfDay);
/// The alternative: a fifth, and a deposit that grows with the price.
ListingFees GetMarketListingFinalResult(int listingPrice, bool isHalfDay);

/// How many sell slots cost no gold; 2, with an error, when the design does not say.
int GetFreeSlotFromConfig();

}  // namespace data::QuorUtils
