#pragma once

#include <memory>

#include "engine/physics/collider.h"
#include "engine/physics/world/bullet.h"

namespace engine {

/// A collider's shape with its scale built in, about the collider's centre.
struct ColliderShape {
    std::unique_ptr<btTriangleMesh> Triangles;
    std::unique_ptr<btCollisionShape> Shape;
    float Thickness = 0;  ///< Half of its smallest extent.
};

ColliderShape MakeShape(const Collider& collider, Vector3 scale, bool isOnBody);

}  // namespace engine
