/*
 * Knocks props loose when a car or a blast hits them, and hides them after a delay. A prop made of
 * parts prepares them at creation as kinematic triggers, so they hold their place and block
 * nothing. A hit then makes them solid, detaches them and throws them, while a prop without parts
 * flies as one body. The simpler detaching part does the same once, without any push.
 */
#include "race/hazards/props/decoration_reactor.h"

#include "common/components/game_layers.h"
#include "common/components/hierarchy.h"
#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/math/random.h"
#include "engine/tasks/wait.h"
#include "race/hazards/placement.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(DecorationCollisionReactor, FIELD(_rigidbody), FIELD(_pushUpStrength), FIELD(_pushBackStrength),
         FIELD(_rotationStrength), FIELD(timeToHide), FIELD(randomAngle), FIELD(childParts), FIELD(_customGravity),
         FIELD(_gravity), FIELD(_physicMaterial).Optional(), FIELD(_dragRange), FIELD(_angularDragRange),
         FIELD(ThingsToAttach));
DESCRIBE(RigidbodyDetachReactor, FIELD(_disableAfterSeconds), FIELD(_rigidbody));
DESCRIBE(GeneralObjectHandler, METHOD(SetParentNull));

void DecorationCollisionReactor::WhenCreated() {
    for (const auto& part : childParts) PreparePart(*part->GetObject());
}

void DecorationCollisionReactor::EachPhysicsStep() {
    if (!_customGravity) return;

    // Pieces with their own gravity have the engine's switched off, so this is what makes them
    // fall. As an acceleration it acts alike on light and heavy ones.
    for (const auto& body : _childRigidBodies) {
        if (body) body->AddForce(Vectors::Down * _gravity, ForceMode::Acceleration);
    }
}

void DecorationCollisionReactor::HandleInteract(Weak<BaseCarController> vehicle) {
    CollisionReactor::HandleInteract(vehicle);
    for (const auto& thing : ThingsToAttach) thing->SetParent(vehicle);
    SlowSoftly(vehicle);
    // Only a car's hit can scatter the pieces as an explosion; a blast from another object always
    // flings them.
    KnockAway(vehicle->GetTransform()->Position(), _customGravity);
}

void DecorationCollisionReactor::PreparePart(SceneObject& part) {
    part.SetLayer(GameLayers::Obstacle);
    const auto body = _childRigidBodies.emplace_back(part.FindOrAdd<Rigidbody>());
    body->SetKinematic(true);
    body->UseGravity = !_customGravity;

    // A part without a collider gets a box, since the steps below and the later hit need one.
    if (!part.Find<Collider>()) part.Add<BoxCollider>();
    const auto collider = _childColliders.emplace_back(part.Find<Collider>());
    collider->SetTrigger(true);

    if (const auto reactor = part.Find<DecorationCollisionReactor>()) {
        // A part's own reactor stays off while the part belongs to the whole, and `KnockAway`
        // turns it on once the part is loose.
        reactor->SetEnabled(false);
        _childCollisionReactors.push_back(reactor);
    }
    if (!_customGravity) return;

    collider->SetMaterial(_physicMaterial);
    body->Drag = Random::Range(_dragRange.x, _dragRange.y);
    body->AngularDrag = Random::Range(_angularDragRange.x, _angularDragRange.y);
}

void DecorationCollisionReactor::KnockAway(Vector3 source, bool explodes) {
    constexpr float ExplosionRadius = 20;
    // The backward part is level, so a difference in height between the source and the prop does
    // not change the lift.
    const Vector3 impulse =
        Vectors::Up * _pushUpStrength + LevelDirection(GetTransform()->Position() - source) * _pushBackStrength;
    _rigidbody->SetKinematic(false);
    if (childParts.empty()) Fling(*_rigidbody, impulse);

    for (const auto& collider : _childColliders) collider->SetTrigger(false);
    for (const auto& body : _childRigidBodies) {
        // Off the parent, a piece no longer moves with the prop, and hiding the prop no longer
        // hides it. `HideLater` therefore switches off each part itself.
        body->GetObject()->SetParent(nullptr);
        body->SetKinematic(false);
        if (explodes) {
            body->AddExplosionForce(_pushBackStrength, source, ExplosionRadius, _pushUpStrength, ForceMode::Impulse);
        } else {
            Fling(*body, impulse);
        }
    }
    for (const auto& reactor : _childCollisionReactors) reactor->SetEnabled(true);

    // Another hit restarts the countdown, so the prop goes `timeToHide` seconds after the last
    // one.
    StopRoutines();
    StartRoutine(HideLater());
}

void DecorationCollisionReactor::Fling(Rigidbody& body, Vector3 impulse) const {
    // Turning about the vertical changes only the heading: an impulse of 5 up and 20 level keeps
    // both amounts, up to `randomAngle` degrees to either side.
    body.AddForce(AngleAxis(Random::Range(-randomAngle, randomAngle), Vectors::Up) * impulse, ForceMode::Impulse);
    body.AddTorque(Random::InsideUnitSphere() * _rotationStrength, ForceMode::Impulse);
}

Routine DecorationCollisionReactor::HideLater() {
    co_await WaitSeconds(timeToHide);
    for (const auto& part : childParts) Helper::SetActive(part, false);
    GetObject()->SetActive(false);
}

void RigidbodyDetachReactor::Interact(Weak<BaseCarController>) {
    // The exchange returns the old value, so only the first touch gets through and later ones
    // cannot start another delay.
    if (std::exchange(_isDetached, true)) return;

    _rigidbody->SetKinematic(false);
    GetObject()->SetParent(nullptr);
    Helper::Delay(this, _disableAfterSeconds, [this] { GetObject()->SetActive(false); });
}

}  // namespace race
