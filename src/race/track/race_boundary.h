#pragma once

#include <vector>

#include "common/components/singleton.h"
#include "engine/core/asset.h"
#include "race/track/race_path.h"

namespace race {

/// How far from the centre line a car may go at each sample of the path: x is the smallest offset and y the largest.
class RaceBoundary : public MonoSingleton<RaceBoundary> {
public:
    DESCRIBED(RaceBoundary);

    Vector2 GetRange(int index) const { return _range.at(index); }
    /// Interpolated. The indices wrap, so a shorter list repeats.
    Vector2 GetRange(TimeOnPathData place) const;
    /// The same one sample further on.
    Vector2 GetNextRange(TimeOnPathData place) const;

    /// For a track that is built in code.
    void SetRanges(std::vector<Vector2> ranges) { _range = std::move(ranges); }

private:
    std::vector<Vector2> _range;
};

/// The measures of a map's road, in metres.
class MapLimitInfoSO : public Asset {
public:
    DESCRIBED(MapLimitInfoSO);

    float BoundaryOffset = 14.5f;
    float RoadWidth = 15;
    float AcceptableDistance = 5;
    float InacceptableDistance = 1;
};

}  // namespace race
