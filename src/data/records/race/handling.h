#pragma once

#include "data/records/enums/car_enums.h"
#include "data/records/record.h"
#include "data/records/values/vectors.h"

namespace data {

struct CarRevConfig;

/// Collision tuning that the configuration carries; the race does not read it.
struct CollisionData {
    DESCRIBED(CollisionData);

    Dictionary<int, float> DynamicSlowDownRatio{};
    Dictionary<int, float> KinematicSlowDownRatio{};
    Dictionary<int, float> DecorationSlowDownRatio{};
    float CarSlowDownRatio{};
    float BarrierSlowDownRatio{};
    Dictionary<float, float> CarPushAwayDistance{};
    float CarPushToRoadCenterDistance{};
    float SpinSpeedBoundary{};
    float RollSpeedBoundary{};
    float CarPushAwayMultiplier{};
    Dictionary<float, float> CarPushToSideDistance{};
    float BoostSpeedRatio{};
    float RubAngle{};
    float PushAwayDistanceAfterRub{};
    float CarSideSlowRatio{};
    float CarRubSlowRatio{};
    float CarRubDuration{};
    float HighSpeedThreshold{};
    float CarSidePushAwayAngle{};
};

/// Options of the touch controls.
struct CarControlOptions {
    DESCRIBED(CarControlOptions);

    bool SwipeDownToBrake{};
};

/// The rev mini-game at the start of a race.
struct RevConfig {
    DESCRIBED(RevConfig);

    Dictionary<int, Shared<CarRevConfig>>
        CarRevConfigs{};  ///< By car id; car 101 stands in for a car without an entry.
    float BonusNitro{};
};

/// One car's rev gauge.
struct CarRevConfig {
    DESCRIBED(CarRevConfig);

    int CarId{};
    float MaxRev{};                                ///< Full scale.
    Dictionary<CarRevType, Vector2D> RevRanges{};  ///< Lower and upper rev of each zone.
    Dictionary<CarRevType, float> RevSpeed{};      ///< How fast the needle rises in each zone; it falls half as fast.
};

}  // namespace data
