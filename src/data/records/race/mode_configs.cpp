/*
 * Gives wire numbers to the rules of the elimination, check-point and rocket modes.
 */
#include "data/records/race/mode_configs.h"

#include "data/records/combat/combat_info.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(EliminationRoundConfig, WIRE(1, WinningPositions), WIRE(2, CarsEliminatedPerRound),
         WIRE(3, DefaultEliminateTimer), WIRE(4, EliminationRounds).With(SkipsNulls));
DESCRIBE(EliminationRound, WIRE(1, CarsLeftTrigger), WIRE(2, EliminateTimer));
// DefaultTimer has two uses: at 30, the race starts with 30 seconds and a check point without an
// entry adds 30 more.
DESCRIBE(CheckPointLapConfig, WIRE(1, SoloRace), WIRE(2, NumberOfCheckPoints), WIRE(3, DefaultTimer),
         WIRE(4, CheckPoints), WIRE(5, ClockItemBonusTime));
DESCRIBE(CheckPoint, WIRE(1, CheckPointIndex), WIRE(2, CheckPointBonusTime));
// Reaching RocketHitRequired is not enough: at 3, a car qualifies with its fourth hit.
DESCRIBE(RocketModeConfig, WIRE(1, RocketHitRequired), WIRE(2, RocketTimeBonus), WIRE(3, CombatItemOverride),
         WIRE(4, BotSpawnWhen3Star));
DESCRIBE(RocketTimeBonus, WIRE(1, ItemId), WIRE(2, Bonus));

}  // namespace data
