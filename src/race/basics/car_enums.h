#pragma once

#include <cstdint>

#include "engine/core/described.h"
#include "race/layer.h"

namespace race {

enum class RacerState { Idle, Rev, Race, Finish, Eliminated, DestroyedByRocket };
DESCRIBED_ENUM(RacerState);

/// The zone of the rev gauge that the needle is in.
enum class RevState { Normal, Perfect, Over };

/// The part of a car that was hit.
enum class VehicleImpactZone { FrontLeft, Front, FrontRight, Left, Right, BackLeft, Back, BackRight };

enum class VehicleAnimation {
    Idle,
    Race,
    ImpactFront,
    ImpactFrontLeft,
    ImpactFrontRight,
    ImpactLeft,
    ImpactRight,
    ImpactBack,
    ImpactBackLeft,
    ImpactBackRight,
    BackFlipLeft,
    BackFlipRight,
    FrontBounce,
    FrontFlipLeft,
    FrontFlipRight,
    FishtailLeft,
    FishtailRight,
    SpinLeft,
    SpinRight,
    BrakeStart,
    BrakeStop,
    BackBounce,
    BackBounceStrong,
    FrontBounceStrong
};
DESCRIBED_ENUM(VehicleAnimation);

/// The kinds of hazard whose hits the match server confirms.
enum class MultiplayerInteractType : std::uint8_t {
    Spike,
    Oil,
    ElectricStorm,
    Rocket,
    Bazooka,
    ShockWave,
    ThunderBolt,
    Magnet,
    Rader,
    StealNitro
};
DESCRIBED_ENUM(MultiplayerInteractType);

}  // namespace race
