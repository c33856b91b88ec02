/*
 * Gives wire numbers to the ad-offer counters. Amount counts for the day of LastTrigger alone, so
 * both travel.
 */
#include "data/records/quest/routine_trigger.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(RoutineTriggerData, WIRE(1, LastTrigger), WIRE(2, Amount));
DESCRIBE(GetRoutineTriggerAllResponse, WIRE(1, MoreCurrencyCashTrigger), WIRE(2, MoreCurrencyGoldTrigger));

}  // namespace data
