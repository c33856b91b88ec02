/*
 * Numbers the fields of listings, sales and trade feed lines for the wire, and works out a
 * listing's kind and expiry from what it stores.
 */
#include "data/records/market/market_listing.h"

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(MarketSellData, WIRE(1, SellerId), WIRE(2, Price), WIRE(3, SellTime), WIRE(4, CarData), WIRE(5, AccessoryData),
         WIRE(6, SlotIndex), WIRE(7, ListingDuration), WIRE(8, ReceiveAmount), WIRE(9, AttachedAccessories),
         WIRE(10, DepositFee), WIRE(11, ListingFee));
DESCRIBE(MarketBillData, WIRE(1, MarketSellData), WIRE(2, BuyerId), WIRE(3, PurchaseTime), WIRE(4, RemoveTime),
         WIRE(5, HasBeenClaimed));
DESCRIBE(LiveHistoryData, WIRE(1, NickName), WIRE(2, Type), WIRE(3, ItemName), WIRE(4, Price), WIRE(5, CurrencyId));
DESCRIBE(CarMarketData, WIRE(1, CarId), WIRE(2, SellerId), WIRE(3, BuyerId), WIRE(4, Price));

// The car decides: a listing without one counts as an accessory, even if AccessoryData is empty
// too.
MarketItemType MarketSellData::GetMarketItemType() const {
    return CarData ? MarketItemType::Car : MarketItemType::Accessory;
}

// SellTime has to be in UTC to match the clock. The comparison is strict: a listing made at 10:00
// for 2 hours is not yet expired at exactly 12:00.
bool MarketSellData::IsExpired() const {
    return SellTime.AddHours(ListingDuration) < DateTime::UtcNow();
}

}  // namespace data
