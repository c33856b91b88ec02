/*
 * Ties colliders to the physics world: they are added when enabled and removed when disabled, and
 * a change of shape in between only marks the mirror as stale. A null `_mirror` means that there
 * is nothing to update. Local bounds come from the fields and the mesh, without asking the world.
 */
#include "engine/physics/collider.h"

#include "engine/core/describe.h"
#include "engine/physics/rigidbody.h"
#include "engine/physics/world/physics_world.h"
#include "engine/render/mesh.h"

namespace engine {

DESCRIBE(PhysicsMaterial, FIELD(Friction), FIELD(Bounciness));
DESCRIBE(Collider, FIELD(_center), FIELD(_trigger), FIELD(_excludedLayers), FIELD(_material).Optional(),
         METHOD(SetTrigger));
DESCRIBE(BoxCollider, FIELD(_size));
DESCRIBE(SphereCollider, FIELD(_radius));
DESCRIBE_ENUM(CapsuleAxis, X, Y, Z);
DESCRIBE(CapsuleCollider, FIELD(_radius), FIELD(_height), FIELD(_axis));
DESCRIBE(MeshCollider, FIELD(_mesh), FIELD(_convex));

void Collider::SetTrigger(bool trigger) {
    // The new value is stored even when the collider is not in the world, and counts once it is
    // added.
    if (std::exchange(_trigger, trigger) == trigger || !_mirror) return;

    // The contacts begin afresh, since triggers and solid colliders report different ones.
    WhenDisabled();
    WhenEnabled();
}

Weak<Rigidbody> Collider::AttachedBody() const {
    // A disabled body is passed over, and the search goes on upwards.
    for (auto object = GetObject(); object; object = object->Parent()) {
        if (const auto body = object->Find<Rigidbody>(); body && body->IsEnabled()) return body;
    }
    return {};
}

void Collider::WhenEnabled() {
    Global<PhysicsWorld>().Add(*this);
}

void Collider::WhenDisabled() {
    Global<PhysicsWorld>().Remove(*this);
}

void Collider::Reshape() {
    if (_mirror) Global<PhysicsWorld>().MarkStale(*_mirror);
}

Bounds CapsuleCollider::LocalBounds() const {
    Vector3 size(2 * _radius);
    // A capsule is never shorter than its ball: radius 0.5 and height 0.6 give 1 along the axis.
    // The order of `CapsuleAxis` serves as the vector's index.
    size[static_cast<int>(_axis)] = std::max(_height, 2 * _radius);
    return {Center(), size};
}

Bounds MeshCollider::LocalBounds() const {
    const Bounds bounds = _mesh ? _mesh->GetBounds() : Bounds();
    return {bounds.Center + Center(), bounds.Size};
}

}  // namespace engine
