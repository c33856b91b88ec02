#pragma once

#include <concepts>
#include <optional>

#include <glm/common.hpp>

#include "engine/math/rect.h"
#include "engine/math/rotation.h"

namespace engine {

/// The smallest upright rectangle around the x and y of `area`'s corners after `map`.
template <std::invocable<Vector3> Map>
Rect BoundsOf(const Rect& area, Map map) {
    Vector2 min(map(Vector3(area.Min(), 0)));
    Vector2 max = min;
    for (const Vector2& corner : {Vector2(0, 1), Vector2(1, 1), Vector2(1, 0)}) {
        const Vector2 point(map(Vector3(area.PointAt(corner), 0)));
        min = glm::min(min, point);
        max = glm::max(max, point);
    }
    return Rect::FromMinMax(min, max);
}

inline Rect BoundsOf(const Rect& area, const Matrix4& matrix) {
    return BoundsOf(area, [&](Vector3 point) { return MultiplyPoint(matrix, point); });
}

/// The point of the plane z = 0 that `matrix` takes to this x and y; nothing when it flattens the plane to a line.
inline std::optional<Vector2> Unproject(const Matrix4& matrix, Vector2 point) {
    const float determinant = matrix[0].x * matrix[1].y - matrix[1].x * matrix[0].y;
    if (std::abs(determinant) < 1e-7f) return std::nullopt;

    const Vector2 offset = point - Vector2(matrix[3]);
    return Vector2(offset.x * matrix[1].y - offset.y * matrix[1].x, offset.y * matrix[0].x - offset.x * matrix[0].y) /
           determinant;
}

}  // namespace engine
