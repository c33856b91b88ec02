/*
 * Assigns wire numbers to the bot market's configuration root, whose nested records come from
 * bot_market.h.
 */
#include "data/records/roots/scheduler_config.h"

#include "data/records/market/bot_market.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(SchedulerConfig, WIRE(1, BotMarketConfig), WIRE(2, NamePlayers), WIRE(3, CarMarketPrice),
         WIRE(4, AccessoryMarketPrice));

}  // namespace data
