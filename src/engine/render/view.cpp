/*
 * Derives a camera's position, axes and frustum planes from two matrices, then tests boxes against
 * layers, distance and those planes.
 */
#include "engine/render/view.h"

#include <algorithm>

#include <glm/common.hpp>
#include <glm/matrix.hpp>

namespace engine {

View::View(const Matrix4& worldToCamera, const Matrix4& projection)
    : WorldToCamera(worldToCamera), WorldToClip(projection * worldToCamera) {
    const Matrix4 axes = glm::transpose(worldToCamera);
    Right = axes[0];
    Up = axes[1];
    Forward = axes[2];
    // Undoes the view translation, which works only while the axes have unit length and right
    // angles.
    Position = -(Right * axes[0].w + Up * axes[1].w + Forward * axes[2].w);

    const Matrix4 rows = glm::transpose(WorldToClip);
    for (int axis = 0; axis < 3; ++axis) {
        // Inside means -w <= x <= w in clip space, so w + x and w - x must both be at least 0.
        Frustum[2 * axis] = rows[3] + rows[axis];
        Frustum[2 * axis + 1] = rows[3] - rows[axis];
    }
}

bool View::Sees(const Bounds& bounds, int layer) const {
    if (!Layers.Contains(layer)) return false;

    const float limit = CullDistance(layer);
    if (limit > 0 && SqrLength(bounds.ClosestPoint(Position) - Position) > limit * limit) return false;

    const Vector3 extents = bounds.Extents();
    return std::ranges::all_of(Frustum, [&](Vector4 plane) {
        const Vector3 normal(plane);
        // The second term is the box's reach along the normal: centre -6, reach 2 and offset 5
        // give 1, which passes.
        return Dot(normal, bounds.Center) + Dot(glm::abs(normal), extents) + plane.w >= 0;
    });
}

}  // namespace engine
