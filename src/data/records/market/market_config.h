#pragma once

#include "data/records/enums/car_enums.h"
#include "data/records/record.h"
#include "data/records/values/price.h"

namespace data {

/// How many listings a page holds, and the weights of their qualities.
struct GetMarketItemConfig {
    DESCRIBED(GetMarketItemConfig);

    int NumberItem{};
    Dictionary<Quality, float> QualityRate{};
};

/// A sell slot. One that costs no gold is open from the start.
struct MarketSlot {
    DESCRIBED(MarketSlot);

    Shared<data::Price> Price{};
};

/// The player level that buying or selling needs.
struct MarketUnlockRequest {
    DESCRIBED(MarketUnlockRequest);

    int Level{};
};

struct MarketConfig {
    DESCRIBED(MarketConfig);

    Shared<data::GetMarketItemConfig> GetMarketItemConfig{};
    List<Shared<MarketSlot>> SlotData{};  ///< In the order in which they open.
    Shared<MarketUnlockRequest> RequestUnlockPurchase{};
    Shared<MarketUnlockRequest> RequestUnlockSell{};
    int DepositFeePercent{};
    int ListingFeePercent{};
};

}  // namespace data
