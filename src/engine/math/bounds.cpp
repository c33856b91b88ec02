/*
 * Does the geometry of boxes along the axes, held as centre and size, and reads such a box from a
 * two-item list.
 */
#include "engine/math/bounds.h"

#include <glm/common.hpp>

#include "engine/core/node.h"
#include "engine/math/rotation.h"

namespace engine {

bool Bounds::Intersects(const Bounds& other) const {
    // Centres 3 apart on an axis with sizes 2 and 4 give 3 - 1 - 2 = 0, so the boxes touch there.
    const auto gap = glm::abs(Center - other.Center) - Extents() - other.Extents();
    return gap.x <= 0 && gap.y <= 0 && gap.z <= 0;
}

Vector3 Bounds::ClosestPoint(Vector3 point) const {
    return glm::clamp(point, Min(), Max());
}

void Bounds::Encapsulate(const Bounds& other) {
    *this = FromMinMax(glm::min(Min(), other.Min()), glm::max(Max(), other.Max()));
}

Bounds Bounds::Transformed(const Matrix4& matrix) const {
    Bounds result{MultiplyPoint(matrix, Center), {}};
    // Each axis of the box widens the result whatever its direction, hence the absolute values: a
    // unit square turned by 45 degrees grows to about 1.41.
    for (int axis = 0; axis < 3; ++axis) result.Size += glm::abs(Vector3(matrix[axis])) * Size[axis];
    return result;
}

void ReadContent(const Node& node, Bounds& value) {
    if (!node.IsList() || node.Items().size() != 2) node.Fail("expected [center, size]");
    ReadContent(node.Items()[0], value.Center);
    ReadContent(node.Items()[1], value.Size);
}

}  // namespace engine
