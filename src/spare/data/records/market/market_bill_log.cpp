#include "spare/data/records/market/market_bill_log.h"

#include "data/records/accessories/accessory_data.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(CombatItemBillLog, WIRE(1, CombatItemId), WIRE(2, CombatItemName), WIRE(3, Level));
DESCRIBE(CarDataBillLog, WIRE(1, CarId), WIRE(2, Name), WIRE(3, TierId), WIRE(4, Quality), WIRE(5, Level),
         WIRE(6, CombatItemBillLogs), WIRE(7, AttachedAccessories), WIRE(8, CombatPower));
DESCRIBE(AccessoryDataBillLog, WIRE(1, AccessoryId), WIRE(2, Name), WIRE(4, Quality), WIRE(5, Level));
DESCRIBE(MarketBillLog, WIRE(1, MarketItemType), WIRE(2, CarDataBillLog), WIRE(3, AccessoryDataBillLog), WIRE(4, Price),
         WIRE(5, SellerId), WIRE(6, SellerName), WIRE(7, SellDate), WIRE(8, BuyerId), WIRE(9, BuyerName),
         WIRE(10, BuyDate));

}  // namespace data
