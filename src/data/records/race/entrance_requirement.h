#pragma once

#include "data/records/record.h"

namespace data {

struct CarRequirement;
struct NonLinearDifficultyConfig;

/// What a player needs to enter a race.
struct EntranceRequirement {
    DESCRIBED(EntranceRequirement);

    /// `remoteConfig` overrides `Power` unless it is 0.
    int GetPower(int remoteConfig) const { return remoteConfig != 0 ? remoteConfig : Power; }

    int Power{};                                     ///< Combat power of the equipped car.
    List<Shared<CarRequirement>> CarRequirements{};  ///< Only the first counts.
    List<int> MatchUnlockAmounts{};  ///< By difficulty: the map's normal matches to clear before it opens.
    Shared<NonLinearDifficultyConfig> NonLinearDifficulty{};
};

/// How the power that a non-linear race asks for grows with replays.
struct NonLinearDifficultyConfig {
    DESCRIBED(NonLinearDifficultyConfig);

    int Period{};      ///< Plays a step; 0 means no growth.
    int PowerValue{};  ///< Power a step.
    int MaxPeriod{};   ///< The last step that still adds.
};

}  // namespace data
