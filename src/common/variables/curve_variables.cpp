/*
 * Describes the curve assets to content, and picks curve lists from an indexed set or at random
 * from a pool.
 */
#include "common/variables/curve_variables.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/math/random.h"

namespace common {

DESCRIBE(AnimationCurveObject, FIELD(DeveloperDescription), FIELD(_value));
DESCRIBE(CurveListVariable, FIELD(DeveloperDescription), FIELD(_value));
DESCRIBE(DesiredDistanceGroup, FIELD(Set));
DESCRIBE(RandomAnimationCurveCollection, FIELD(Pool));

Weak<CurveListVariable> DesiredDistanceGroup::Get(int data) const {
    if (!Set.HasIndex(data)) Log::Error("Desired Distance Preset Index no {} is out of range", data);
    // Clamps to the ends: with three presets, 5 gives index 2 and -1 gives 0. The set must hold at
    // least one.
    return Set[std::max(0, std::min(data, Set.Count() - 1))];
}

Weak<CurveListVariable> RandomAnimationCurveCollection::Get() const {
    return Pool[Random::Range(0, Pool.Count())];
}

}  // namespace common
