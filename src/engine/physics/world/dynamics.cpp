#include "engine/physics/world/dynamics.h"

#include <algorithm>

#include <BulletCollision/CollisionDispatch/btCollisionObjectWrapper.h>
#include <BulletCollision/CollisionDispatch/btCompoundCompoundCollisionAlgorithm.h>
#include <BulletCollision/CollisionShapes/btTriangleShape.h>

namespace engine {
namespace {

bool ChildShapesMeet(const btCollisionShape* a, const btCollisionShape* b) {
    const auto* const first = static_cast<const ColliderMirror*>(a->getUserPointer());
    const auto* const second = static_cast<const ColliderMirror*>(b->getUserPointer());
    return !first || !second || first->Meets(*second);
}

/// A body that slides over a mesh would catch on the edges between its triangles, so those push only along their face.
void PushAlongFace(btManifoldPoint& contact, const btCollisionObjectWrapper& side,
                   const btCollisionObjectWrapper& other, float sign) {
    if (side.getCollisionShape()->getShapeType() != TRIANGLE_SHAPE_PROXYTYPE) return;

    const auto& triangle = static_cast<const btTriangleShape&>(*side.getCollisionShape());
    btVector3 normal =
        (triangle.m_vertices1[1] - triangle.m_vertices1[0]).cross(triangle.m_vertices1[2] - triangle.m_vertices1[0]);
    if (normal.fuzzyZero()) return;

    normal = side.getWorldTransform().getBasis() * normal.normalized();
    const btVector3 toOther =
        other.getWorldTransform().getOrigin() - side.getWorldTransform() * triangle.m_vertices1[0];
    contact.m_normalWorldOnB = normal * (normal.dot(toOther) < 0 ? -sign : sign);
}

bool AdjustContact(btManifoldPoint& contact, const btCollisionObjectWrapper* a, int, int childA,
                   const btCollisionObjectWrapper* b, int, int childB) {
    PushAlongFace(contact, *a, *b, -1);
    PushAlongFace(contact, *b, *a, 1);

    const auto first = Dynamics::ColliderOf(*a->getCollisionObject(), childA).Source->GetMaterial();
    const auto second = Dynamics::ColliderOf(*b->getCollisionObject(), childB).Source->GetMaterial();
    const float firstFriction = first ? first->Friction : PhysicsMaterial::DefaultFriction;
    const float secondFriction = second ? second->Friction : PhysicsMaterial::DefaultFriction;
    contact.m_combinedFriction = firstFriction * secondFriction == 0 ? 0 : (firstFriction + secondFriction) / 2;
    contact.m_combinedRestitution = ((first ? first->Bounciness : 0) + (second ? second->Bounciness : 0)) / 2;
    return true;
}

/// The usual pools take 4 MB, for thousands of touching pairs. What does not fit these goes on the heap.
btDefaultCollisionConstructionInfo SmallPools() {
    constexpr int pairs = 256;
    btDefaultCollisionConstructionInfo pools;
    pools.m_defaultMaxPersistentManifoldPoolSize = pairs;
    pools.m_defaultMaxCollisionAlgorithmPoolSize = 2 * pairs;
    return pools;
}

}  // namespace

Dynamics::Dynamics() : _configuration(SmallPools()) {
    gCompoundChildShapePairCallback = gCompoundCompoundChildShapePairCallback = ChildShapesMeet;
    gContactAddedCallback = AdjustContact;
    _world.getPairCache()->setOverlapFilterCallback(&_filter);
    _world.setForceUpdateAllAabbs(false);
    // Bodies that overlap are moved apart without gaining speed from it, however short the step.
    _world.getSolverInfo().m_splitImpulsePenetrationThreshold = 0;
}

void Dynamics::Step(float seconds) {
    // A joint corrects a share of its error in each step by a speed, which in a tiny step would be huge.
    constexpr float correction = 0.2f;
    constexpr float usualStep = 1.0f / 120;
    _world.getSolverInfo().m_erp = correction * std::min(seconds / usualStep, 1.0f);
    _world.stepSimulation(seconds, 0);
}

ColliderMirror& Dynamics::ColliderOf(const btCollisionObject& object, int child) {
    const btCollisionShape* shape = object.getCollisionShape();
    if (shape->isCompound()) {
        const auto& compound = static_cast<const btCompoundShape&>(*shape);
        shape = compound.getChildShape(std::clamp(child, 0, compound.getNumChildShapes() - 1));
    }
    return *static_cast<ColliderMirror*>(shape->getUserPointer());
}

bool Dynamics::PairFilter::needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const {
    const auto moves = [](const btBroadphaseProxy* proxy) {
        return !static_cast<const btCollisionObject*>(proxy->m_clientObject)->isStaticOrKinematicObject();
    };
    return (a->m_collisionFilterGroup & b->m_collisionFilterMask) != 0 &&
           (b->m_collisionFilterGroup & a->m_collisionFilterMask) != 0 && (moves(a) || moves(b));
}

}  // namespace engine
