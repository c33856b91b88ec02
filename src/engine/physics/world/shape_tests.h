#pragma once

#include <optional>

#include "engine/math/ray.h"
#include "engine/physics/world/bullet.h"

namespace engine {

struct ShapeHit {
    float Distance = 0;
    Vector3 Normal;
};

std::optional<ShapeHit> CastRay(const Ray& ray, float length, const btCollisionShape& shape, const btTransform& pose);

/// Two triangle meshes never do.
bool ShapesOverlap(const btCollisionShape& a, const btTransform& poseA, const btCollisionShape& b,
                   const btTransform& poseB);

}  // namespace engine
