/*
 * Picks one brain set from a pool, by index for a group and at random, at each call, for a random
 * collection.
 */
#include "race/bots/settings/director_data.h"

#include "common/collections/random_picks.h"
#include "engine/core/describe.h"
#include "race/bots/brain/utility_car_ai.h"

namespace race {

DESCRIBE(VehicleBrainCollection, FIELD(DeveloperDescription), FIELD(_value));
DESCRIBE(VehicleBrainGroup, FIELD(Pool));
DESCRIBE(RandomVehicleBrainCollection, FIELD(Pool));
DESCRIBE(DirectorData, FIELD(BotStatsAndBehaviourMethod).Optional(), FIELD(BrainSet), FIELD(DesiredDistanceSet),
         FIELD(BotBehaviourProfile).Optional());

Weak<VehicleBrainCollection> VehicleBrainGroup::Get(int index) const {
    const int last = static_cast<int>(Pool.size()) - 1;
    if (index < 0 || index > last) Log::Error("VehicleBrainGroub Index no {} is out of range", index);
    // With three sets, index 5 gives the last and -1 the first. The pool must not be empty: the
    // index then ends at 0 and `at` throws.
    return Pool.at(std::max(0, std::min(index, last)));
}

Weak<VehicleBrainCollection> RandomVehicleBrainCollection::Get() const {
    return Helper::Random(Pool);
}

}  // namespace race
