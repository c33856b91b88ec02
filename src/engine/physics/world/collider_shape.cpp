/*
 * Builds the Bullet shape for a collider, with the scale multiplied into its measures. `MakeShape`
 * chooses by the collider's type and falls back to a box. Extents are kept above a small minimum,
 * so that flat or empty colliders still give a usable shape.
 */
#include "engine/physics/world/collider_shape.h"

#include <algorithm>

#include <glm/common.hpp>

#include "engine/render/mesh.h"

namespace engine {
namespace {

constexpr float SmallestExtent = 0.001f;

// Bullet's height leaves out the round ends. Along Y, with radius 0.5, height 2 and scale (1, 3,
// 2), the radius becomes 1 and the shaft 6 - 2 = 4. Where the ends take up the whole height, the
// shaft is 0 and a sphere remains.
std::unique_ptr<btCollisionShape> MakeCapsule(const CapsuleCollider& capsule, Vector3 scale) {
    const int axis = static_cast<int>(capsule.Axis());
    const float radius =
        std::max(capsule.Radius() * std::max(scale[(axis + 1) % 3], scale[(axis + 2) % 3]), SmallestExtent);
    const float shaft = std::max(capsule.Height() * scale[axis] - 2 * radius, 0.0f);
    switch (capsule.Axis()) {
        case CapsuleAxis::X: return std::make_unique<btCapsuleShapeX>(radius, shaft);
        case CapsuleAxis::Z: return std::make_unique<btCapsuleShapeZ>(radius, shaft);
        default: return std::make_unique<btCapsuleShape>(radius, shaft);
    }
}

std::unique_ptr<btCollisionShape> MakeHull(const MeshData& mesh, Vector3 scale) {
    auto hull = std::make_unique<btConvexHullShape>();
    // False puts off the bounds, which are then computed once at the end.
    for (const auto& vertex : mesh.Vertices) hull->addPoint(ToBullet(vertex.Position * scale), false);
    hull->optimizeConvexHull();
    hull->recalcLocalAabb();
    return hull;
}

std::unique_ptr<btTriangleMesh> MakeTriangles(const MeshData& mesh, Vector3 scale) {
    // An odd number of negative scales turns triangles inside out, so two corners are swapped to
    // keep their facing.
    const bool mirrored = scale.x * scale.y * scale.z < 0;
    auto triangles = std::make_unique<btTriangleMesh>();
    for (const auto& indices : mesh.SubMeshes) {
        const auto corner = [&](std::size_t index) { return ToBullet(mesh.Vertices[indices[index]].Position * scale); };
        for (std::size_t first = 0; first + 2 < indices.size(); first += 3) {
            triangles->addTriangle(corner(first), corner(first + (mirrored ? 2 : 1)),
                                   corner(first + (mirrored ? 1 : 2)));
        }
    }
    return triangles;
}

void MakeMeshShape(ColliderShape& result, const MeshCollider& collider, Vector3 scale, bool isOnBody) {
    if (collider.GetMesh()) result.Triangles = MakeTriangles(collider.GetMesh()->Data(), scale);
    // Without triangles a tiny sphere stands in, since `MakeShape` and its callers use the shape
    // without a null check.
    if (!result.Triangles || result.Triangles->getNumTriangles() == 0) {
        result.Shape = std::make_unique<btSphereShape>(SmallestExtent);
    } else if (collider.IsConvex() || isOnBody) {
        result.Shape = MakeHull(collider.GetMesh()->Data(), scale);
    } else {
        // The shape only points to the triangles, which is why the result owns both.
        result.Shape = std::make_unique<btBvhTriangleMeshShape>(result.Triangles.get(), true);
    }
}

}  // namespace

ColliderShape MakeShape(const Collider& collider, Vector3 scale, bool isOnBody) {
    const Vector3 stretch = glm::abs(scale);
    const Vector3 half = glm::max(glm::abs(collider.LocalBounds().Extents()) * stretch, SmallestExtent);

    ColliderShape result{.Thickness = std::min({half.x, half.y, half.z})};
    if (const auto* mesh = dynamic_cast<const MeshCollider*>(&collider)) {
        MakeMeshShape(result, *mesh, scale, isOnBody);
        // A triangle mesh is a mere surface, so its bounds do not tell how thick it is.
        if (result.Shape->isConcave()) result.Thickness = 0;
    } else if (const auto* capsule = dynamic_cast<const CapsuleCollider*>(&collider)) {
        result.Shape = MakeCapsule(*capsule, stretch);
    } else if (dynamic_cast<const SphereCollider*>(&collider)) {
        // The largest extent wins: a radius of 0.5 under scale (1, 2, 1) becomes 1.
        result.Shape = std::make_unique<btSphereShape>(std::max({half.x, half.y, half.z}));
    } else {
        result.Shape = std::make_unique<btBoxShape>(ToBullet(half));
    }
    return result;
}

}  // namespace engine
