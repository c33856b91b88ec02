/*
 * Looks up the allowed offsets at a place on the path by blending two samples.
 */
#include "race/track/race_boundary.h"

#include <algorithm>

#include "engine/core/describe.h"

namespace race {

DESCRIBE(RaceBoundary, FIELD(_range));
DESCRIBE(MapLimitInfoSO, FIELD(BoundaryOffset), FIELD(RoadWidth), FIELD(AcceptableDistance),
         FIELD(InacceptableDistance));

Vector2 RaceBoundary::GetRange(TimeOnPathData place) const {
    // At least 1, to avoid a modulo by zero; an empty list then throws in at(). With three ranges,
    // indices 2 and 3 read ranges 2 and 0.
    const int count = std::max(1, static_cast<int>(_range.size()));
    return Lerp(GetRange(place.previousIndex % count), GetRange(place.nextIndex % count), place.percentBetweenIndices);
}

Vector2 RaceBoundary::GetNextRange(TimeOnPathData place) const {
    return GetRange(TimeOnPathData{place.previousIndex + 1, place.nextIndex + 1, place.percentBetweenIndices});
}

}  // namespace race
