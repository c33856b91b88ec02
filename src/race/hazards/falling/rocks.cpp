/*
 * Moves the rocks of a rockfall from release to rest. A rock counts as under way while its body is
 * not kinematic, so making the body kinematic both freezes it and ends its work each frame until
 * something releases it again. The two loose kinds differ in how they stop: one brakes near the
 * ground, the other is drawn to a target or roams free. Plain scenery only switches between held
 * and falling.
 */
#include "race/hazards/falling/rocks.h"

#include "common/components/hierarchy.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/math/random.h"
#include "engine/physics/collision.h"
#include "engine/physics/physics.h"

namespace race {

DESCRIBE(LooseRock, FIELD(rb), FIELD(isGravityEnabled), FIELD(damping), FIELD(stopThreshold));
DESCRIBE(RockColliderController, FIELD(dustEffect).Optional(), FIELD(gravityController), FIELD(_groundLayer));
DESCRIBE(RockObstacleController, FIELD(_dustEffect), FIELD(NoFree), FIELD(_dragInRange));
DESCRIBE(Rock, FIELD(_rb), FIELD(_vfx).Optional(), FIELD(_groundLayer), METHOD(ActivePhysics));

namespace {

void RaiseDust(Weak<QuorPooledObject> original, const Collision& collision) {
    // Without an original or an instance there is no dust, and the landing goes on as usual.
    const auto dust = original ? original->GetInstance() : nullptr;
    if (!dust) return;

    dust->GetTransform()->SetPosition(collision.Contacts.back().Point);
    dust->GetObject()->SetActive(true);
}

}  // namespace

void LooseRock::RockFall() {
    rb->UseGravity = isGravityEnabled;
    rb->SetKinematic(false);
}

void LooseRock::Blast(Vector3 centre, float force, float radius) {
    RockFall();
    const Vector3 outwards = GetTransform()->Position() - centre;
    // A rock outside the radius has still been released above, but gets no push. With force 7000
    // and radius 8, a rock 2 m away gets 7000 * (1 - 2 / 8) = 5250.
    if (Length(outwards) < radius)
        rb->AddForce(Normalized(outwards) * ((1 - Length(outwards) / radius) * force), ForceMode::Impulse);
}

bool LooseRock::IsUnderWay() const {
    return !rb->IsKinematic() && Time::Delta() > 0;
}

void RockColliderController::WhenCollisionEntered(const Collision& collision) {
    _hasLanded = true;
    RaiseDust(dustEffect, collision);
}

void RockColliderController::EachFrame() {
    constexpr float GroundReach = 20;
    if (!IsUnderWay()) return;

    rb->AddForce(Physics::Gravity() * gravityController);
    // Higher than this above the ground it falls without braking and cannot freeze. Within reach
    // it is damped even before it lands.
    if (!Physics::Raycast({rb->Position(), Vectors::Down}, GroundReach, {_groundLayer})) return;

    // One that has only just been released is at rest too, in the air.
    if (!IsAtRest()) {
        Damp();
    } else if (_hasLanded) {
        rb->SetKinematic(true);
    }
}

void RockObstacleController::WhenCollisionEntered(const Collision& collision) {
    if (collision.Other->GetObject()->Layer() != GameLayers::Road) return;

    // A pulled rock gets its drag from `Pull` each frame, so only a free one takes a random drag
    // here.
    if (!NoFree) {
        rb->Drag = Random::Range(1.5f, 2.5f);
        rb->AngularDrag = Random::Range(1.5f, 2.5f);
    }
    _isGrounded = true;
    _dustEffect->GetTransform()->SetPosition(collision.Contacts.back().Point);
    if (!_dustEffect->IsPlaying()) _dustEffect->Play();
}

void RockObstacleController::WhenStarted() {
    // Beside the rock instead of under it, the dust stays at the contact point while the rock
    // rolls on.
    _dustEffect->GetObject()->SetParent(GetObject()->Parent());
}

void RockObstacleController::EachFrame() {
    constexpr float LostDistance = 100;
    constexpr float LongestPull = 12;
    if (!IsUnderWay()) return;

    const Vector3 toTarget = TargetPosition - rb->Position();
    // A free rock has no place to settle. It only freezes once it is more than 100 m from the
    // target.
    if (!NoFree) {
        if (Length(toTarget) > LostDistance) rb->SetKinematic(true);
        return;
    }
    Pull(toTarget);
    if (_isGrounded) Settle(Length(toTarget) < Range);
    // Ends the pull after 12 seconds under way, even for a rock that never came to rest in the
    // area.
    if ((_timer += Time::Delta()) > LongestPull) rb->SetKinematic(true);
}

void RockObstacleController::Pull(Vector3 toTarget) {
    constexpr float StrongestPull = 50;
    rb->AddForce(ClampLength(toTarget, StrongestPull));
    // Zero outside the range and growing towards its centre: with a range of 8, 2 m from the
    // target and 0.5 a metre, it is 3, or 1.5 before the first touch of the road.
    const float drag = std::max(Range - Length(toTarget), 0.0f) * _dragInRange;
    rb->Drag = rb->AngularDrag = _isGrounded ? drag : drag / 2;
}

void RockObstacleController::Settle(bool isInRange) {
    if (!IsAtRest()) {
        Damp();
        // A second damping inside the area brakes harder: at 0.95 each, about 0.90 of the velocity
        // is left. A rock at rest outside the area is not frozen, so the pull can still bring it
        // in.
        if (isInRange) Damp();
    } else if (isInRange) {
        rb->SetKinematic(true);
        Helper::SetActive(Notice, false);
    }
}

void Rock::WhenCollisionEntered(const Collision& collision) {
    if (_groundLayer.Contains(collision.Other->GetObject()->Layer())) RaiseDust(_vfx, collision);
}

void Rock::SetFalling(bool isFalling) {
    _rb->UseGravity = isFalling;
    _rb->SetKinematic(!isFalling);
}

}  // namespace race
