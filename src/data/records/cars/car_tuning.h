#pragma once

#include "data/records/record.h"

namespace data {

/// How a car of one level accelerates as it gains speed.
struct PhaseAccelerationPresets {
    DESCRIBED(PhaseAccelerationPresets);

    float MiddlePhaseAccel{};  ///< When positive, this is the car's acceleration stat.
    float MaxBaseSpeedAccelPercent{};
    float MaxBonusSpeedAccelPercent{};
};

/// Acceleration that depends on speed, by car level.
struct AdaptiveAccelerationPreset {
    DESCRIBED(AdaptiveAccelerationPreset);

    int MiddleSpeedThreshold{};  ///< In km/h.
    Dictionary<int, Shared<PhaseAccelerationPresets>> AccelerationsConfigEachLevel{};
};

/// The percentage of each stat that a car loses when its overload equals its capacity.
struct PayloadMultiplier {
    DESCRIBED(PayloadMultiplier);

    float Speed{};
    float Acceleration{};
    float Durable{};
    float Nitro{};
};

}  // namespace data
