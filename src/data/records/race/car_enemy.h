#pragma once

#include "data/records/enums/car_enums.h"
#include "data/records/record.h"

namespace data {

struct AdaptiveAccelerationPreset;
struct BotExtends;
struct CarBaseIndex;
struct CarBehavior;

/// One line of a race's list of bots.
struct CarEnemy {
    DESCRIBED(CarEnemy);

    int Id{};  ///< Of a `CarEnemyInfo`.
    int Amount{};
    Shared<data::BotExtends> BotExtends{};
};

/// A race's overrides for a kind of bot. Only values above 0 count.
struct BotExtends {
    DESCRIBED(BotExtends);

    Shared<CarBaseIndex> BaseIndex{};
    Shared<CarBehavior> BehaviorIndex{};
};

/// Driving parameters of a bot. None of them travels on the wire.
struct CarBehavior {
    DESCRIBED(CarBehavior);

    int Id{};
    int Frequency{};
    float Radius{};
    float Angle{};
    float Length{};
};

/// A kind of bot car. Each bot draws one entry from every list.
struct CarEnemyInfo {
    DESCRIBED(CarEnemyInfo);

    int Id{};
    String Name{};
    String Model{};              ///< Key of the body model.
    List<int> BodySurfaceIds{};  ///< Bots of one race avoid sharing an id modulo 100.
    List<int> RimSurfaceIds{};
    List<int> GlassSurfaceIds{};
    List<int> DecalIds{};
    Shared<CarBaseIndex> BaseIndex{};
    Shared<CarBehavior> BehaviorIndex{};
    Dictionary<AccessoryType, List<String>> Accessories{};  ///< Model keys.
    float PercentSpeedOnNitro{};
    float AccelerationOnNitro{};
    Shared<AdaptiveAccelerationPreset> AdaptiveAcceleration{};
};

}  // namespace data
