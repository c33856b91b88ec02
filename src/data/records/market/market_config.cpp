/*
 * Numbers the fields of the market settings for the wire. MarketConfig ties the others together
 * and uses MarketUnlockRequest twice, for buying and for selling.
 */
#include "data/records/market/market_config.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(GetMarketItemConfig, WIRE(1, NumberItem), WIRE(2, QualityRate));
DESCRIBE(MarketSlot, WIRE(1, Price));
DESCRIBE(MarketUnlockRequest, WIRE(1, Level));
DESCRIBE(MarketConfig, WIRE(1, GetMarketItemConfig), WIRE(2, SlotData), WIRE(3, RequestUnlockPurchase),
         WIRE(4, RequestUnlockSell), WIRE(5, DepositFeePercent), WIRE(6, ListingFeePercent));

}  // namespace data
