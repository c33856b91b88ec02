#pragma once

#include "race/bots/lanes/lane_object.h"
#include "race/layer.h"

namespace race {

/// A standing obstacle whose extents are written in content.
class ExtendLaneObject : public LaneObject {
public:
    DESCRIBED(ExtendLaneObject);

    void UpdateBound();
    /// Moves the object to the closest point of the path, at the rectangle's offset, and turns it along the path.
    void Snap();

    Vector2 Offset;  ///< Added to the object's own place.

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void EachFrame() override;
    void WhenDisabled() override;
};

}  // namespace race
