/*
 * Describes a pair of curves, plain and nitro, and one such pair each for player and bot.
 */
#include "spare/race/vehicle/car_drive_config.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE(CarAccelerationCurve, FIELD(accelerationCurve), FIELD(nitroAccelerationCurve));
DESCRIBE(CarDriveConfig, FIELD(PlayerAccelerationCurve), FIELD(BotAccelerationCurve));

}  // namespace race
