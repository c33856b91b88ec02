/*
 * Gives wire numbers to the bots of a race. A CarEnemy line refers to its CarEnemyInfo by Id and
 * can override its driving through BotExtends.
 */
#include "data/records/race/car_enemy.h"

#include "data/records/cars/car_base_index.h"
#include "data/records/cars/car_tuning.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(CarEnemy, WIRE(1, Id), WIRE(2, Amount), WIRE(3, BotExtends));
DESCRIBE(BotExtends, WIRE(1, BaseIndex), WIRE(2, BehaviorIndex));
// FIELD assigns no wire number, so a CarBehavior nested in BotExtends or CarEnemyInfo arrives
// without these values.
DESCRIBE(CarBehavior, FIELD(Id), FIELD(Frequency), FIELD(Radius), FIELD(Angle), FIELD(Length));
DESCRIBE(CarEnemyInfo, WIRE(1, Id), WIRE(2, Name), WIRE(3, Model), WIRE(4, BodySurfaceIds), WIRE(5, RimSurfaceIds),
         WIRE(6, GlassSurfaceIds), WIRE(7, DecalIds), WIRE(8, BaseIndex), WIRE(9, BehaviorIndex), WIRE(10, Accessories),
         WIRE(11, PercentSpeedOnNitro), WIRE(12, AccelerationOnNitro), WIRE(13, AdaptiveAcceleration));

}  // namespace data
