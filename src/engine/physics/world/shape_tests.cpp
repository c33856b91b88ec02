/*
 * Answers questions about single shapes in given poses: where a ray hits, whether two overlap, and
 * how to move one out of another. Rays take one of three paths: an exact test for boxes, a direct
 * search of the triangle tree for short rays at meshes, and Bullet's own test for the rest.
 * Overlaps and ways out both rest on the distance between convex cores, and a mesh is handled as a
 * series of triangles, with the convex shape brought into the mesh's axes.
 */
#include "engine/physics/world/shape_tests.h"

#include <algorithm>

#include <BulletCollision/CollisionShapes/btTriangleShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>
#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>

namespace engine {
namespace {

/// The stretch of a ray that lies inside a box, and the face through which it gets in.
struct BoxCrossing {
    // The stretch starts out endless and each axis narrows it. It is empty, and the ray misses,
    // when `Entry` is greater than `Exit`.
    float Entry = -Math::Infinity;
    float Exit = Math::Infinity;
    btVector3 Normal{0, 0, 0};
};

BoxCrossing CrossBox(const btVector3& origin, const btVector3& direction, const btVector3& min, const btVector3& max) {
    BoxCrossing crossing;
    for (int axis = 0; axis < 3; ++axis) {
        // A ray parallel to these two faces never crosses them, so it misses unless it starts
        // between them. Dividing would give NaN for an origin exactly on a face.
        if (direction[axis] == 0) {
            if (origin[axis] < min[axis] || origin[axis] > max[axis]) return {.Entry = 1, .Exit = 0};
            continue;
        }
        const float toMin = (min[axis] - origin[axis]) / direction[axis];
        const float toMax = (max[axis] - origin[axis]) / direction[axis];
        // The ray is inside only once it has passed the near face on all axes, so the latest entry
        // counts. From (-5, 0, 0) along x at a box from -1 to 1, `toMin` is 4 and `toMax` is 6: it
        // enters at 4, leaves at 6, and the normal is (-1, 0, 0).
        if (std::min(toMin, toMax) > crossing.Entry) {
            crossing.Entry = std::min(toMin, toMax);
            crossing.Normal.setZero();
            crossing.Normal[axis] = direction[axis] > 0 ? -1 : 1;
        }
        crossing.Exit = std::min(crossing.Exit, std::max(toMin, toMax));
    }
    return crossing;
}

/// Bullet's own test of a box is only good to about a centimetre, which a wheel's spring would feel.
std::optional<ShapeHit> CastAtBox(const Ray& ray, float length, const btBoxShape& box, const btTransform& pose) {
    const btVector3 half = box.getHalfExtentsWithMargin();
    // The ray is moved into the box's axes, where the box is aligned. A vector times a rotation
    // matrix is the same as its inverse times the vector.
    const auto crossing =
        CrossBox(pose.invXform(ToBullet(ray.Origin)), ToBullet(ray.Direction) * pose.getBasis(), -half, half);
    // A negative entry means that the ray starts inside the box or has it behind, and neither is a
    // hit.
    if (crossing.Entry < 0 || crossing.Entry > std::min(crossing.Exit, length)) return std::nullopt;
    return ShapeHit{crossing.Entry, FromBullet(pose.getBasis() * crossing.Normal)};
}

/// Three for each triangle. Bullet would copy them out one by one.
btVector3* CornersOf(const btBvhTriangleMeshShape& mesh) {
    // This holds only for a mesh whose first part stores its corners unindexed, as `btVector3`,
    // three in a row for each triangle.
    const auto& triangles = static_cast<const btTriangleMesh&>(*mesh.getMeshInterface());
    return reinterpret_cast<btVector3*>(const_cast<unsigned char*>(triangles.getIndexedMeshArray()[0].m_vertexBase));
}

/// Bullet's own search along a ray takes some times longer than that of a box, which suits a short ray as well.
std::optional<ShapeHit> CastAtMesh(const btVector3& from, const btVector3& to, const btBvhTriangleMeshShape& mesh,
                                   const btTransform& pose) {
    struct Search : btTriangleRaycastCallback, btNodeOverlapCallback {
        Search(const btVector3& from, const btVector3& to, btVector3* corners)
            : btTriangleRaycastCallback(from, to, kF_FilterBackfaces), Corners(corners) {}

        void processNode(int, int triangle) override { processTriangle(Corners + 3 * triangle, 0, triangle); }
        // Bullet takes the returned fraction as the new limit, so after this only a nearer
        // triangle is reported, and the last normal kept is that of the closest hit.
        btScalar reportHit(const btVector3& normal, btScalar fraction, int, int) override {
            Normal = normal;
            return fraction;
        }

        btVector3* const Corners;
        btVector3 Normal{0, 0, 0};
    };
    const btTransform toMesh = pose.inverse();
    Search search(toMesh * from, toMesh * to, CornersOf(mesh));
    const btVector3 ends[] = {search.m_from, search.m_to};
    // The tree is asked for all triangles near the box around the whole stretch. That box grows
    // quickly with a long slanting ray, so only short ones come here.
    const auto box = btDbvtVolume::FromPoints(ends, 2);
    auto& tree = *const_cast<btBvhTriangleMeshShape&>(mesh).getOptimizedBvh();
    tree.reportAabbOverlappingNodex(&search, box.Mins(), box.Maxs());
    // The fraction starts at 1, so that value means that no triangle was hit.
    if (search.m_hitFraction == 0 || search.m_hitFraction >= 1) return std::nullopt;
    return ShapeHit{search.m_hitFraction, Normalized(FromBullet(pose.getBasis() * search.Normal))};
}

bool ConvexShapesOverlap(const btConvexShape& a, const btTransform& poseA, const btConvexShape& b,
                         const btTransform& poseB) {
    btGjkEpaSolver2::sResults cores;  // The shapes without their rounding margins.
    const bool apart = btGjkEpaSolver2::Distance(&a, poseA, &b, poseB, poseB.getOrigin() - poseA.getOrigin(), cores);
    // The margins are put back here. Two spheres of radius 0.5 have points as cores, so with
    // centres 0.9 apart they overlap, as 0.9 is no more than 0.5 + 0.5.
    return !apart || cores.distance <= a.getMargin() + b.getMargin();
}

Vector3 WayOutOfConvex(const btConvexShape& round, const btTransform& pose, const btConvexShape& other,
                       const btTransform& otherPose) {
    btGjkEpaSolver2::sResults cores;
    // When the cores themselves meet there is no gap to take a direction from, so the answer is
    // zero.
    if (!btGjkEpaSolver2::Distance(&round, pose, &other, otherPose, otherPose.getOrigin() - pose.getOrigin(), cores)) {
        return Vectors::Zero;
    }
    const float depth = round.getMargin() + other.getMargin() - cores.distance;
    // The direction runs from the other shape's nearest point to the round one's. With a radius of
    // 0.5, a margin of 0 and cores 0.3 apart, the way out is 0.2 long.
    return depth > 0 ? Normalized(FromBullet(cores.witnesses[0] - cores.witnesses[1])) * depth : Vectors::Zero;
}

bool OverlapsTriangles(const btConvexShape& convex, const btTransform& poseInMesh, const btConcaveShape& mesh) {
    struct Search : btTriangleCallback {
        Search(const btConvexShape& convex, const btTransform& pose) : Convex(convex), Pose(pose) {}

        void processTriangle(btVector3* corners, int, int) override {
            btTriangleShape triangle(corners[0], corners[1], corners[2]);
            // Bullet gives a new triangle a margin, which would make it count as thicker than it
            // is.
            triangle.setMargin(0);
            // The walk over the triangles cannot be stopped early, but once one overlaps the
            // costly test is skipped for the others.
            Found = Found || ConvexShapesOverlap(Convex, Pose, triangle, btTransform::getIdentity());
        }

        const btConvexShape& Convex;
        const btTransform& Pose;
        bool Found = false;
    } search(convex, poseInMesh);

    const auto box = BoxAround(convex, poseInMesh);
    mesh.processAllTriangles(&search, box.Mins(), box.Maxs());
    return search.Found;
}

}  // namespace

std::optional<ShapeHit> CastRay(const Ray& ray, float length, const btCollisionShape& shape, const btTransform& pose) {
    if (shape.getShapeType() == BOX_SHAPE_PROXYTYPE)
        return CastAtBox(ray, length, static_cast<const btBoxShape&>(shape), pose);

    // Bullet answers with a fraction of the ray, so a long ray is first cut down to the shape's surroundings.
    constexpr float clearance = 1;
    const auto box = BoxAround(shape, pose);
    const auto crossing = CrossBox(ToBullet(ray.Origin), ToBullet(ray.Direction), box.Mins(), box.Maxs());
    // If the surroundings span 500 to 502 along the ray, the part tested runs from 499 to 503. A
    // hit at fraction 0.25 of it then lies at 499 + 0.25 * 4 = 500. The clearance lets some near
    // misses through, which the finer tests below turn down.
    const float first = std::max(crossing.Entry - clearance, 0.0f);
    const float last = std::min(crossing.Exit + clearance, length);
    if (first >= last) return std::nullopt;

    if (shape.getShapeType() == TRIANGLE_MESH_SHAPE_PROXYTYPE && last - first <= ShortRay) {
        auto hit = CastAtMesh(ToBullet(ray.PointAt(first)), ToBullet(ray.PointAt(last)),
                              static_cast<const btBvhTriangleMeshShape&>(shape), pose);
        if (hit) hit->Distance = first + hit->Distance * (last - first);
        return hit;
    }

    const btTransform from = ToBullet(ray.PointAt(first), {});
    const btTransform to = ToBullet(ray.PointAt(last), {});
    // Bullet wants an object to name in its result, and `hasHit` only checks that one was named.
    // The shape and pose are passed separately, so any object will do.
    static const btCollisionObject anyObject;
    btCollisionWorld::ClosestRayResultCallback result(from.getOrigin(), to.getOrigin());
    result.m_flags = btTriangleRaycastCallback::kF_FilterBackfaces;
    btCollisionWorld::rayTestSingle(from, to, const_cast<btCollisionObject*>(&anyObject), &shape, pose, result);
    if (!result.hasHit() || result.m_closestHitFraction == 0) return std::nullopt;
    return ShapeHit{first + result.m_closestHitFraction * (last - first),
                    Normalized(FromBullet(result.m_hitNormalWorld))};
}

bool ShapesOverlap(const btCollisionShape& a, const btTransform& poseA, const btCollisionShape& b,
                   const btTransform& poseB) {
    // A mesh in first place is swapped with the other shape. If both are meshes the answer is
    // false, so the swap happens at most once.
    if (!a.isConvex()) return b.isConvex() && ShapesOverlap(b, poseB, a, poseA);

    const auto& convex = static_cast<const btConvexShape&>(a);
    if (b.isConvex()) return ConvexShapesOverlap(convex, poseA, static_cast<const btConvexShape&>(b), poseB);
    return OverlapsTriangles(convex, poseB.inverseTimes(poseA), static_cast<const btConcaveShape&>(b));
}

Vector3 WayOut(const btConvexShape& round, const btTransform& pose, const btCollisionShape& other,
               const btTransform& otherPose) {
    if (other.isConvex()) return WayOutOfConvex(round, pose, static_cast<const btConvexShape&>(other), otherPose);

    struct Search : btTriangleCallback {
        Search(const btConvexShape& round, const btTransform& pose) : Round(round), Pose(pose) {}

        void processTriangle(btVector3* corners, int, int) override {
            btTriangleShape triangle(corners[0], corners[1], corners[2]);
            triangle.setMargin(0);
            const Vector3 way = WayOutOfConvex(Round, Pose, triangle, btTransform::getIdentity());
            // Neighbouring triangles of one floor each give the same way out. Adding them would
            // push twice as far, so only the longest is kept: 0.2 and 0.2 give 0.2.
            if (SqrLength(way) > SqrLength(Longest)) Longest = way;
        }

        const btConvexShape& Round;
        const btTransform& Pose;
        Vector3 Longest;
    };
    const btTransform poseInMesh = otherPose.inverseTimes(pose);
    Search search(round, poseInMesh);
    const auto box = BoxAround(round, poseInMesh);
    static_cast<const btConcaveShape&>(other).processAllTriangles(&search, box.Mins(), box.Maxs());
    // The way was found in the mesh's axes. It is a direction, so it is only rotated back, not
    // moved.
    return FromBullet(otherPose.getBasis() * ToBullet(search.Longest));
}

}  // namespace engine
