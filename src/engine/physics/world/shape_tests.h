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

/// The shortest way for a round shape, such as a capsule, to stop overlapping another. It is zero when they are apart,
/// and when it is in deeper than its radius.
Vector3 WayOut(const btConvexShape& round, const btTransform& pose, const btCollisionShape& other,
               const btTransform& otherPose);

}  // namespace engine
