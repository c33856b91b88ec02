/*
 * Answers rays and overlaps against the physics world, and passes settings on to it. A query
 * refreshes the world, lets its tree name the colliders near the ray or box, drops those that the
 * filter excludes, and only then tests the exact shapes. The ray queries share one such walk and
 * differ in what they do with a hit; the overlap queries share another and differ in the shape
 * they bring.
 */
#include "engine/physics/physics.h"

#include <algorithm>

#include "engine/core/global.h"
#include "engine/physics/world/physics_world.h"
#include "engine/physics/world/shape_tests.h"

namespace engine {
namespace {

constexpr float LongestRay = 100'000;

bool PassesFilter(const ColliderMirror& collider, QueryFilter filter) {
    return filter.Mask.Contains(collider.Layer) && (filter.Triggers == Triggers::Include || !collider.IsTrigger);
}

template <class Report>
void ForEachRayHit(const Ray& ray, float maxDistance, QueryFilter filter, Report report) {
    // The default distance is infinite, and the cap turns it into a finite length for the tree and
    // the shape tests.
    const float length = std::min(maxDistance, LongestRay);
    // Written as a negation so that a NaN distance is turned away as well as zero and negative
    // ones.
    if (!(length > 0) || ray.Direction == Vectors::Zero) return;

    auto& world = Global<PhysicsWorld>();
    world.Refresh();
    world.Tree().ForEachAlong(ray, length, [&](const ColliderMirror& collider) {
        if (!PassesFilter(collider, filter)) return;
        if (const auto hit = CastRay(ray, length, collider.Shape(), collider.Pose)) {
            report(RayHit{collider.Source, ray.PointAt(hit->Distance), hit->Normal, hit->Distance});
        }
    });
}

void CollectOverlaps(std::vector<Weak<Collider>>& found, const btConvexShape& shape, const btTransform& pose,
                     QueryFilter filter) {
    auto& world = Global<PhysicsWorld>();
    world.Refresh();
    // Emptied before the walk, so that finding nothing leaves no results of an earlier query.
    found.clear();
    world.Tree().ForEachIn(BoxAround(shape, pose), [&](const ColliderMirror& collider) {
        if (PassesFilter(collider, filter) && ShapesOverlap(shape, pose, collider.Shape(), collider.Pose)) {
            found.push_back(collider.Source);
        }
    });
}

}  // namespace

Vector3 Physics::Gravity() {
    return Global<PhysicsWorld>().Gravity;
}

void Physics::SetGravity(Vector3 gravity) {
    Global<PhysicsWorld>().Gravity = gravity;
}

void Physics::SetLayersCollide(int layer, int otherLayer, bool collide) {
    Global<PhysicsWorld>().SetLayersCollide(layer, otherLayer, collide);
}

bool Physics::LayersCollide(int layer, int otherLayer) {
    return Global<PhysicsWorld>().PartnersOf(layer).Contains(otherLayer);
}

void Physics::SyncTransforms() {
    Global<PhysicsWorld>().SyncTransforms();
}

std::optional<RayHit> Physics::Raycast(const Ray& ray, float maxDistance, QueryFilter filter) {
    std::optional<RayHit> nearest;
    ForEachRayHit(ray, maxDistance, filter, [&](const RayHit& hit) {
        // Hits are not taken to come in order of distance, so each is compared. Of two equally
        // far, the first reported stays.
        if (!nearest || hit.Distance < nearest->Distance) nearest = hit;
    });
    return nearest;
}

void Physics::RaycastAll(std::vector<RayHit>& hits, const Ray& ray, float maxDistance, QueryFilter filter) {
    hits.clear();
    ForEachRayHit(ray, maxDistance, filter, [&](const RayHit& hit) {
        // Each hit goes straight to its sorted place: 3 goes between 2 and 5, and behind another
        // 3.
        hits.insert(std::ranges::upper_bound(hits, hit.Distance, {}, &RayHit::Distance), hit);
    });
}

void Physics::OverlapSphere(std::vector<Weak<Collider>>& found, Vector3 center, float radius, QueryFilter filter) {
    CollectOverlaps(found, btSphereShape(radius), ToBullet(center, {}), filter);
}

void Physics::OverlapBox(std::vector<Weak<Collider>>& found, Vector3 center, Vector3 halfExtents, Quaternion rotation,
                         QueryFilter filter) {
    // Negative half extents count as positive, so -1 gives the same box as 1.
    CollectOverlaps(found, btBoxShape(ToBullet(halfExtents).absolute()), ToBullet(center, rotation), filter);
}

}  // namespace engine
