/*
 * Keeps the mirrors in step with the scene and runs the physics of a frame. Adding, removing and
 * changing things only sets flags and lists, which `Refresh` works off later: colliders first,
 * then the bodies. `Run` brings the mirrors up to date, steps Bullet, gathers what touches and
 * only then calls back into the objects.
 */
#include "engine/physics/world/physics_world.h"

#include <algorithm>

#include "engine/core/frame_time.h"

namespace engine {

PhysicsWorld::PhysicsWorld() : FrameSystem({FramePhase::Physics}) {
    _partners.fill(LayerMask::All());
}

void PhysicsWorld::Add(Collider& collider) {
    // Serials only rise, so `_colliders` stays sorted by them, which the binary search in `Remove`
    // needs.
    _colliders.push_back(std::make_unique<ColliderMirror>(collider, ++_lastSerial, _dynamics.World(), _tree));
    collider._mirror = _colliders.back().get();
    MarkStale(*collider._mirror);
}

void PhysicsWorld::Remove(Collider& collider) {
    const auto serial = std::exchange(collider._mirror, nullptr)->Serial;
    _colliders.erase(std::ranges::lower_bound(_colliders, serial, {}, [](const auto& each) { return each->Serial; }));
    _isStale = true;
}

void PhysicsWorld::Add(Rigidbody& body) {
    body._mirror = _bodies.emplace_back(std::make_unique<BodyMirror>(body, _dynamics.World())).get();
    MarkStale(*body._mirror);
    // Colliders on this object or below it may now belong to the new body, so they have to look
    // for their body again.
    MarkCollidersStale(*body.GetObject());
}

void PhysicsWorld::Remove(Rigidbody& body) {
    // A constraint refers to the Bullet body, so it must leave the world before the body's mirror
    // is destroyed.
    for (const auto& hinge : _hinges) {
        if (hinge->Body() == &body || hinge->ConnectedBody() == &body) hinge->Withdraw();
    }
    const BodyMirror* const mirror = std::exchange(body._mirror, nullptr);
    // The list of colliders belongs to the mirror, so it has to be read before the mirror goes.
    for (auto* const collider : mirror->Colliders()) MarkStale(*collider);
    std::erase_if(_bodies, [&](const auto& each) { return each.get() == mirror; });
}

void PhysicsWorld::Add(HingeJoint& hinge) {
    _hinges.push_back(std::make_unique<HingeMirror>(hinge, _dynamics.World()));
}

void PhysicsWorld::Remove(HingeJoint& hinge) {
    std::erase_if(_hinges, [&](const auto& each) { return &each->Source() == &hinge; });
}

void PhysicsWorld::MarkStale(ColliderMirror& collider) {
    // The flag keeps a collider from being listed twice, however often it changes before the next
    // `Refresh`.
    if (!std::exchange(collider.IsStale, true)) _staleColliders.emplace_back(&collider);
    _isStale = true;
}

void PhysicsWorld::MarkStale(BodyMirror& body) {
    body.Withdraw();
    _isStale = true;
}

void PhysicsWorld::MarkCollidersStale(const SceneObject& object) {
    for (int index = 0; index < object.ComponentCount(); ++index) {
        const auto collider = object.ComponentAt(index).As<Collider>();
        if (collider && collider->_mirror) MarkStale(*collider->_mirror);
    }
    for (int index = 0; index < object.ChildCount(); ++index) MarkCollidersStale(*object.Child(index));
}

void PhysicsWorld::SetLayersCollide(int layer, int otherLayer, bool collide) {
    // Both layers are told, so that the table stays symmetric. For layers 2 and 5, 2 gains or
    // loses 5 and 5 gains or loses 2.
    for (const auto& [one, other] : {std::pair(layer, otherLayer), std::pair(otherLayer, layer)}) {
        auto& partners = _partners.at(one);
        partners = collide ? partners | LayerMask::Of({other}) : partners & ~LayerMask::Of({other});
    }
    for (const auto& collider : _colliders) {
        if (collider->Layer == layer || collider->Layer == otherLayer) MarkStale(*collider);
    }
}

void PhysicsWorld::Refresh() {
    if (!std::exchange(_isStale, false)) return;

    for (const auto& collider : _staleColliders) {
        // A collider removed since it was marked leaves an empty reference in the list.
        if (!collider) continue;

        const auto body = collider->Source->AttachedBody();
        collider->IsStale = false;
        collider->Rebuild(body ? body->_mirror : nullptr, PartnersOf(collider->Source->GetObject()->Layer()));
    }
    constexpr std::size_t wholeScene = 64;
    if (_staleColliders.size() >= wholeScene) _tree.Balance();
    _staleColliders.clear();
    RebuildBodies();
}

void PhysicsWorld::RebuildBodies() {
    for (const auto& body : _bodies) {
        if (body->IsStale()) body->Rebuild();
    }
    // A stable sort keeps bodies of equal depth in the order they had. It runs only when a change
    // has upset the order.
    const auto isHigher = [](const auto& a, const auto& b) { return a->Depth() < b->Depth(); };
    if (!std::ranges::is_sorted(_bodies, isHigher)) std::stable_sort(_bodies.begin(), _bodies.end(), isHigher);
}

// The first `Refresh` makes sure that every collider is built before it is asked to follow its
// object. Those that cannot simply follow are marked, and the second one rebuilds them.
void PhysicsWorld::SyncTransforms() {
    Refresh();
    for (const auto& collider : _colliders) {
        if (!collider->FollowTransform()) MarkStale(*collider);
    }
    Refresh();
}

void PhysicsWorld::ConnectHinges() {
    for (const auto& hinge : _hinges) {
        const auto body = hinge->Body();
        const auto connected = hinge->ConnectedBody();
        // A hinge whose body has no mirror yet is passed over and tried again at the next step.
        if (body && body->_mirror && (!connected || connected->_mirror)) {
            hinge->Connect(*body->_mirror, connected ? connected->_mirror : nullptr);
        }
    }
}

void PhysicsWorld::Run(FramePhase) {
    const float seconds = Time::Delta();
    SyncTransforms();
    ConnectHinges();

    for (const auto& body : _bodies) body->BeforeStep(seconds, Gravity);
    _dynamics.Step(seconds);
    for (const auto& body : _bodies) body->AfterStep();
    _contacts.FindCollisions(_dynamics.Dispatcher());

    // `AfterStep` comes before this, so the colliders are brought up to date again before triggers
    // are looked up in the tree. `Report` stays last, after the loops over bodies and colliders,
    // because its callbacks may add or remove either.
    SyncTransforms();
    _contacts.FindTriggerOverlaps(_bodies, _tree);
    for (const auto& collider : _colliders) collider->Settle();
    _contacts.Report();
}

}  // namespace engine
