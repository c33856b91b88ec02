#pragma once

#include "data/records/enums/economy_enums.h"
#include "data/records/record.h"
#include "data/records/values/price.h"

namespace data {

struct AccessoryData;
struct CarData;

/// A listing of a car or an accessory. Its seller and slot identify it.
struct MarketSellData {
    DESCRIBED(MarketSellData);

    String SellerId{};
    Shared<data::Price> Price{};  ///< The asking price, in gold.
    DateTime SellTime{};
    Shared<data::CarData> CarData{};
    Shared<data::AccessoryData> AccessoryData{};
    int SlotIndex{};
    int ListingDuration{};                                    ///< In hours.
    Shared<data::Price> ReceiveAmount{};                      ///< What the seller gets after the fee.
    List<Shared<data::AccessoryData>> AttachedAccessories{};  ///< They go with a listed car.
    Shared<data::Price> DepositFee{};
    Shared<data::Price> ListingFee{};

    MarketItemType GetMarketItemType() const;
    /// By the device's clock.
    bool IsExpired() const;
};

/// The sale of a listing.
struct MarketBillData {
    DESCRIBED(MarketBillData);

    Shared<data::MarketSellData> MarketSellData{};
    String BuyerId{};
    DateTime PurchaseTime{};
    DateTime RemoveTime{};
    bool HasBeenClaimed{};  ///< Whether the seller has collected the gold.
};

/// A line in the feed of recent trades.
struct LiveHistoryData {
    DESCRIBED(LiveHistoryData);

    String NickName{};
    LiveHistoryType Type{};
    String ItemName{};
    int Price{};
    data::CurrencyId CurrencyId{};
};

struct CarMarketData {
    DESCRIBED(CarMarketData);

    int CarId{};
    String SellerId{};
    String BuyerId{};
    Shared<data::Price> Price{};
};

}  // namespace data
