/*
 * Describes the odds for a generated car for the wire, with the combat-item draw nested inside
 * `CarRandomConfig`.
 */
#include "data/records/cars/car_random_config.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(RandomCombatItemConfig, WIRE(1, BunkerCombatItemIds), WIRE(2, RandomCombatItemRates),
         WIRE(3, TotalCombatItem));
DESCRIBE(CarRandomConfig, WIRE(1, CarQualityRate), WIRE(2, RandomCombatItemConfig), WIRE(3, MapIdOwnedFragment));

}  // namespace data
