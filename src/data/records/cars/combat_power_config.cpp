/*
 * Describes the combat-power constants for the wire, with weights by stat and weights by car type
 * as separate fields.
 */
#include "data/records/cars/combat_power_config.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(CarIndexWeight, WIRE(1, Speed), WIRE(2, Acceleration), WIRE(3, Durability), WIRE(4, Nitro));
DESCRIBE(CombatPowerConfig, WIRE(1, CarConst), WIRE(2, SkillItemConst), WIRE(3, CarIndexWeights),
         WIRE(4, CarTypeWeights));

}  // namespace data
