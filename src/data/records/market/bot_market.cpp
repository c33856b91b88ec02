/*
 * Numbers the fields of the bot sellers' tables for the wire, starting from 1 in each record. The
 * selling rules for cars and accessories hang below BotMarketConfig, while CarMarketPrice and
 * AccessoryMarketPrice each join prices by quality with weighted ranges.
 */
#include "data/records/market/bot_market.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(CarSellInfo, WIRE(1, NumberCarDayLimit), WIRE(2, NumberCarPerTrigger), WIRE(3, QualityRate), WIRE(4, TierRate),
         WIRE(5, CarTypeRate), WIRE(6, ItemLifeTime));
// The numbers count within this record alone: AccessoryTypeRate takes 6, so ItemLifeTime is 7 here
// but 6 in CarSellInfo.
DESCRIBE(AccessorySellInfo, WIRE(1, NumberAccessoryDayLimit), WIRE(2, NumberAccessoryPerTrigger), WIRE(3, QualityRate),
         WIRE(4, TierRate), WIRE(5, CarTypeRate), WIRE(6, AccessoryTypeRate), WIRE(7, ItemLifeTime));
DESCRIBE(BotSellItemToMarketInfo, WIRE(1, CarSellInfo), WIRE(2, AccessorySellInfo));
DESCRIBE(BotMarketConfig, WIRE(1, CronTrigger), WIRE(2, BotSellItemToMarketInfo), WIRE(3, UpdateListCronTrigger));
DESCRIBE(PriceByQuality, WIRE(1, Quality), WIRE(2, Price));
DESCRIBE(CarPrice, WIRE(1, CarId), WIRE(2, PriceByQuality));
DESCRIBE(PriceRange, WIRE(1, Rate), WIRE(2, Range));
// The explicit name includes the namespace, which tells this record from its namesake.
DESCRIBE(Schedulers::AccessoryPrice, DESCRIBED_AS("Schedulers.AccessoryPrice"), WIRE(1, PriceByQuality));
DESCRIBE(CarMarketPrice, WIRE(1, CarPrice), WIRE(2, PriceRange));
DESCRIBE(AccessoryMarketPrice, WIRE(1, AccessoryPrice), WIRE(2, PriceRange));

}  // namespace data
