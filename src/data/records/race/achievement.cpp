/*
 * Gives wire numbers to race scoring. A result holds no points, only an Id and measured Units.
 */
#include "data/records/race/achievement.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(AchievementConfig, WIRE(1, Id), WIRE(2, UnitType), WIRE(3, PointsPerUnit));
DESCRIBE(AchivementResult, WIRE(1, Id), WIRE(2, Units));
DESCRIBE(ActionOnGameConfig, WIRE(1, ActionID), WIRE(2, Score));

}  // namespace data
