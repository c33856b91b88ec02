#pragma once

#include "common/geometry/directional_point.h"
#include "engine/scene/component.h"
#include "race/layer.h"
#include "race/track/race_coordinate.h"

namespace race {

class RacePath;

/// Something on the road as the bots see it: a rectangle along and across the path.
class LaneObject : public Component {
public:
    DESCRIBED(LaneObject);

    /// Measures the rectangle against a path, for those that describe a shape of their own.
    virtual void Init(const RacePath& /*path*/) {}

    LaneBounds Bounds;
    bool IsStatic = false;  ///< The rectangle is not refreshed during the race.

protected:
    /// Absent without a track.
    static Shared<RacePath> TrackPath();
    /// An object tagged "Static" is scenery, of which the bots take no notice.
    bool IsScenery() const { return GetObject()->Tag() == "Static"; }
    /// How far this object is to the right of a point of the path.
    float OffsetFrom(const DirectionalPoint& point) const;
    float LargestScale() const;
};

}  // namespace race
