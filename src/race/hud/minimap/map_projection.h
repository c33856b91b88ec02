#pragma once

#include <span>

#include "engine/math/rotation.h"
#include "engine/math/vector.h"
#include "race/layer.h"

namespace race {

/// Turns and scales the ground so that the track's longest span lies level, from one anchor to the right.
class MapProjection {
public:
    MapProjection() = default;
    /// The span becomes as long as the anchors are apart.
    MapProjection(std::span<const Vector3> track, Vector2 anchorA, Vector2 anchorB);

    Vector2 Point(Vector3 worldPoint) const;
    /// For an icon that is drawn pointing up.
    Quaternion Heading(Vector3 forward) const;

private:
    Vector2 _origin;
    Vector2 _along{1, 0};
    Vector2 _anchor;
    float _ratio = 1;
};

}  // namespace race
