/*
 * Gives wire numbers to collision tuning, touch options and the rev mini-game.
 */
#include "data/records/race/handling.h"

#include "data/wire/describe_record.h"

namespace data {

// Numbers 1 to 3 are tables with int keys, 6 and 11 tables with float keys, and the rest single
// floats.
DESCRIBE(CollisionData, WIRE(1, DynamicSlowDownRatio), WIRE(2, KinematicSlowDownRatio),
         WIRE(3, DecorationSlowDownRatio), WIRE(4, CarSlowDownRatio), WIRE(5, BarrierSlowDownRatio),
         WIRE(6, CarPushAwayDistance), WIRE(7, CarPushToRoadCenterDistance), WIRE(8, SpinSpeedBoundary),
         WIRE(9, RollSpeedBoundary), WIRE(10, CarPushAwayMultiplier), WIRE(11, CarPushToSideDistance),
         WIRE(12, BoostSpeedRatio), WIRE(13, RubAngle), WIRE(14, PushAwayDistanceAfterRub), WIRE(15, CarSideSlowRatio),
         WIRE(16, CarRubSlowRatio), WIRE(17, CarRubDuration), WIRE(18, HighSpeedThreshold),
         WIRE(19, CarSidePushAwayAngle));
DESCRIBE(CarControlOptions, WIRE(1, SwipeDownToBrake));
DESCRIBE(RevConfig, WIRE(1, CarRevConfigs), WIRE(2, BonusNitro));
// RevRanges and RevSpeed are both keyed by zone. A zone's RevSpeed of 800 means rising at 800 and
// falling at 400.
DESCRIBE(CarRevConfig, WIRE(1, CarId), WIRE(2, MaxRev), WIRE(3, RevRanges), WIRE(4, RevSpeed));

}  // namespace data
