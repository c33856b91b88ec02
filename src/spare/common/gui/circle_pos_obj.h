#pragma once

#include <vector>

#include "common/layer.h"
#include "engine/gui/rect_transform.h"

namespace common {

/// Places items around a dial when it starts: the first straight below the centre, the others counter-clockwise.
class CirclePosObj : public Component {
public:
    DESCRIBED(CirclePosObj);

    void PositionNumbers();
    static Vector2 CalculatePositionOnCircle(Vector2 center, float radius, float angle);

    std::vector<Weak<RectTransform>> NumberObj;
    Weak<RectTransform> HalfCircle;  ///< Its height is the diameter.
    float AngleNUmber = 0;           ///< Degrees from one item to the next.

private:
    void WhenStarted() override { PositionNumbers(); }
};

}  // namespace common
