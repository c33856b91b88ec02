/*
 * Registers the enumerators of three enums with the engine's description macros. The lists repeat
 * the header's by hand, so an enumerator added, renamed or removed there must be changed here as
 * well.
 */
#include "race/basics/car_enums.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE_ENUM(RacerState, Idle, Rev, Race, Finish, Eliminated, DestroyedByRocket);
DESCRIBE_ENUM(VehicleAnimation, Idle, Race, ImpactFront, ImpactFrontLeft, ImpactFrontRight, ImpactLeft, ImpactRight,
              ImpactBack, ImpactBackLeft, ImpactBackRight, BackFlipLeft, BackFlipRight, FrontBounce, FrontFlipLeft,
              FrontFlipRight, FishtailLeft, FishtailRight, SpinLeft, SpinRight, BrakeStart, BrakeStop, BackBounce,
              BackBounceStrong, FrontBounceStrong);
DESCRIBE_ENUM(MultiplayerInteractType, Spike, Oil, ElectricStorm, Rocket, Bazooka, ShockWave, ThunderBolt, Magnet,
              Rader, StealNitro);

}  // namespace race
