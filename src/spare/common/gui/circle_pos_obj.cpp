/*
 * Spreads items evenly along a circle whose radius is half the height of a given rectangle.
 */
#include "spare/common/gui/circle_pos_obj.h"

#include "common/math/math_extend.h"
#include "engine/core/describe.h"

namespace common {

DESCRIBE(CirclePosObj, FIELD(NumberObj), FIELD(HalfCircle), FIELD(AngleNUmber), METHOD(PositionNumbers));

void CirclePosObj::PositionNumbers() {
    if (NumberObj.empty() || !HalfCircle) return Log::Error("NumberObj và HalfCircle cần được gán trước.");

    for (std::size_t index = 0; index < NumberObj.size(); ++index) {
        // With a step of 30, item 0 gets -90 degrees, straight down, item 1 gets -60, and item 3
        // gets 0, to the right of the centre.
        const float angle = AngleNUmber * static_cast<float>(index) - 90;
        NumberObj[index]->SetAnchoredPosition(CalculatePositionOnCircle({}, HalfCircle->Height() / 2, angle));
    }
}

Vector2 CirclePosObj::CalculatePositionOnCircle(Vector2 center, float radius, float angle) {
    return center + radius * MathExtend::GetUnitVectorByAngle(angle * Math::Deg2Rad);
}

}  // namespace common
