#pragma once

#include "data/records/enums/progression_enums.h"
#include "data/records/record.h"

namespace data {

/// The points that something achieved in a race is worth.
struct AchievementConfig {
    DESCRIBED(AchievementConfig);

    String Id{};
    MeasuringUnits UnitType{};
    float PointsPerUnit{};
};

/// How much of an achievement a race measured.
struct AchivementResult {
    DESCRIBED(AchivementResult);

    String Id{};
    float Units{};
};

/// The rank score for doing an action once in a race.
struct ActionOnGameConfig {
    DESCRIBED(ActionOnGameConfig);

    int ActionID{};
    int Score{};
};

}  // namespace data
