/*
 * Gives wire numbers to the conditions for entering a race.
 */
#include "data/records/race/entrance_requirement.h"

#include "data/records/cars/car.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(EntranceRequirement, WIRE(1, Power), WIRE(2, CarRequirements), WIRE(3, MatchUnlockAmounts),
         WIRE(4, NonLinearDifficulty));
// MaxPeriod caps the growth: 4 steps of 50 add at most 200.
DESCRIBE(NonLinearDifficultyConfig, WIRE(1, Period), WIRE(2, PowerValue), WIRE(3, MaxPeriod));

}  // namespace data
