#pragma once

#include <vector>

#include "common/variables/curve_variables.h"
#include "race/bots/settings/bot_behaviour_profile.h"

namespace race {

class UtilityCarAI;

/// A set of brain templates, by the index of the car. An empty entry means no brain.
class VehicleBrainCollection : public VariableObject<std::vector<Weak<UtilityCarAI>>> {
public:
    DESCRIBED(VehicleBrainCollection);
};

/// Stands for one set for each difficulty.
class VehicleBrainGroup : public VehicleBrainCollection {
public:
    DESCRIBED(VehicleBrainGroup);

    /// An index out of range is logged and clamped.
    Weak<VehicleBrainCollection> Get(int index) const;

    std::vector<Weak<VehicleBrainCollection>> Pool;
};

/// Stands for any one of several sets.
class RandomVehicleBrainCollection : public VehicleBrainCollection {
public:
    DESCRIBED(RandomVehicleBrainCollection);

    Weak<VehicleBrainCollection> Get() const;

    std::vector<Weak<VehicleBrainCollection>> Pool;
};

/// What the race's preparation chooses for the director.
class DirectorData : public Asset {
public:
    DESCRIBED(DirectorData);

    Weak<BotStatsAndBehaviourMethods> BotStatsAndBehaviourMethod;
    Weak<VehicleBrainCollection> BrainSet;
    Weak<CurveListVariable> DesiredDistanceSet;  ///< For `SpeedAdjustor`, by the index of the car.
    Weak<race::BotBehaviourProfile> BotBehaviourProfile;
};

}  // namespace race
