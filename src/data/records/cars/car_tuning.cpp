/*
 * Describes the acceleration presets and payload losses for the wire; the adaptive preset holds
 * its phase records in a dictionary keyed by car level.
 */
#include "data/records/cars/car_tuning.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(PhaseAccelerationPresets, WIRE(1, MiddlePhaseAccel), WIRE(2, MaxBaseSpeedAccelPercent),
         WIRE(3, MaxBonusSpeedAccelPercent));
DESCRIBE(AdaptiveAccelerationPreset, WIRE(1, MiddleSpeedThreshold), WIRE(2, AccelerationsConfigEachLevel));
DESCRIBE(PayloadMultiplier, WIRE(1, Speed), WIRE(2, Acceleration), WIRE(3, Durable), WIRE(4, Nitro));

}  // namespace data
