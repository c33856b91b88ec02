/*
 * Intersects rectangles and reads them from lists of four numbers.
 */
#include "engine/math/rect.h"

#include <glm/common.hpp>

#include "engine/core/node.h"

namespace engine {

Rect Rect::Intersection(const Rect& other) const {
    const auto min = glm::max(Min(), other.Min());
    // For rectangles that lie apart the far corner would fall below `min`; raising it makes the
    // size 0 instead of negative.
    return FromMinMax(min, glm::max(min, glm::min(Max(), other.Max())));
}

void ReadContent(const Node& node, Rect& value) {
    if (!node.IsList() || node.Items().size() != 4) node.Fail("expected [x, y, width, height]");
    const auto& items = node.Items();
    value = {items[0].Float(), items[1].Float(), items[2].Float(), items[3].Float()};
}

}  // namespace engine
