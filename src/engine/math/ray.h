#pragma once

#include <optional>

#include "engine/math/vector.h"

namespace engine {

struct Ray {
    Ray() = default;
    Ray(Vector3 origin, Vector3 direction) : Origin(origin), Direction(Normalized(direction)) {}

    Vector3 PointAt(float distance) const { return Origin + Direction * distance; }

    Vector3 Origin;
    Vector3 Direction = Vectors::Forward;  ///< Of unit length.
};

struct Plane {
    Plane() = default;
    Plane(Vector3 normal, Vector3 point) : Normal(Normalized(normal)), Offset(-Dot(Normal, point)) {}

    /// Positive on the side that the normal points to.
    float SignedDistance(Vector3 point) const { return Dot(Normal, point) + Offset; }
    Vector3 ClosestPoint(Vector3 point) const { return point - Normal * SignedDistance(point); }

    /// How far along the ray it is hit, from either side; nothing when the ray is parallel or points away.
    std::optional<float> Raycast(const Ray& ray) const {
        const float approach = Dot(Normal, ray.Direction);
        if (approach == 0) return std::nullopt;

        const float distance = -SignedDistance(ray.Origin) / approach;
        return distance >= 0 ? std::optional(distance) : std::nullopt;
    }

    Vector3 Normal = Vectors::Up;  ///< Of unit length.
    float Offset = 0;              ///< The signed distance of the origin.
};

}  // namespace engine
