#include "engine/physics/world/shape_tests.h"

#include <algorithm>

#include <BulletCollision/CollisionShapes/btTriangleShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>
#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>

namespace engine {
namespace {

/// The stretch of a ray that lies inside a box, and the face through which it gets in.
struct BoxCrossing {
    float Entry = -Math::Infinity;
    float Exit = Math::Infinity;
    btVector3 Normal{0, 0, 0};
};

BoxCrossing CrossBox(const btVector3& origin, const btVector3& direction, const btVector3& min, const btVector3& max) {
    BoxCrossing crossing;
    for (int axis = 0; axis < 3; ++axis) {
        if (direction[axis] == 0) {
            if (origin[axis] < min[axis] || origin[axis] > max[axis]) return {.Entry = 1, .Exit = 0};
            continue;
        }
        const float toMin = (min[axis] - origin[axis]) / direction[axis];
        const float toMax = (max[axis] - origin[axis]) / direction[axis];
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
    const auto crossing =
        CrossBox(pose.invXform(ToBullet(ray.Origin)), ToBullet(ray.Direction) * pose.getBasis(), -half, half);
    if (crossing.Entry < 0 || crossing.Entry > std::min(crossing.Exit, length)) return std::nullopt;
    return ShapeHit{crossing.Entry, FromBullet(pose.getBasis() * crossing.Normal)};
}

bool ConvexShapesOverlap(const btConvexShape& a, const btTransform& poseA, const btConvexShape& b,
                         const btTransform& poseB) {
    btGjkEpaSolver2::sResults cores;  // The shapes without their rounding margins.
    const bool apart = btGjkEpaSolver2::Distance(&a, poseA, &b, poseB, poseB.getOrigin() - poseA.getOrigin(), cores);
    return !apart || cores.distance <= a.getMargin() + b.getMargin();
}

bool OverlapsTriangles(const btConvexShape& convex, const btTransform& poseInMesh, const btConcaveShape& mesh) {
    struct Search : btTriangleCallback {
        Search(const btConvexShape& convex, const btTransform& pose) : Convex(convex), Pose(pose) {}

        void processTriangle(btVector3* corners, int, int) override {
            btTriangleShape triangle(corners[0], corners[1], corners[2]);
            triangle.setMargin(0);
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
    const float first = std::max(crossing.Entry - clearance, 0.0f);
    const float last = std::min(crossing.Exit + clearance, length);
    if (first >= last) return std::nullopt;

    const btTransform from = ToBullet(ray.PointAt(first), {});
    const btTransform to = ToBullet(ray.PointAt(last), {});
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
    if (!a.isConvex()) return b.isConvex() && ShapesOverlap(b, poseB, a, poseA);

    const auto& convex = static_cast<const btConvexShape&>(a);
    if (b.isConvex()) return ConvexShapesOverlap(convex, poseA, static_cast<const btConvexShape&>(b), poseB);
    return OverlapsTriangles(convex, poseB.inverseTimes(poseA), static_cast<const btConcaveShape&>(b));
}

}  // namespace engine
