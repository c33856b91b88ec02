/*
 * Makes scenery answer a car's touch with a sound, a loss of speed and, for solid pieces, a push.
 * Each kind extends the handler of the one it is built on: the base plays the sound and raises the
 * event, then the slowing step runs, then the shove. The slowing share is kept in the reactor
 * between hits, while the cooldowns that limit the slowing are kept in the car. Movable props also
 * slide away, both from a car and from a blast.
 */
#include "race/hazards/collision_reactor.h"

#include "common/components/hierarchy.h"
#include "common/time/delays.h"
#include "engine/animation/tweens.h"
#include "engine/audio/audio_clip.h"
#include "engine/core/describe.h"
#include "engine/math/random.h"
#include "engine/scene/transform.h"
#include "race/audio/audio_manager.h"
#include "race/hazards/placement.h"
#include "race/vehicle/attachments/attachment_center.h"
#include "race/vehicle/attachments/slow_attachment_extend.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/contact/collision_handle.h"

namespace race {

DESCRIBE(CollisionReactor, FIELD(collisionSounds), FIELD(_slowDuration), FIELD(onCollisionEvent));
DESCRIBE(SlowingReactor, FIELD(SlowPercent), FIELD(_slowValue));
DESCRIBE(KinematicCollisionReactor, FIELD(_overrideDirection), FIELD(_pushDirection), FIELD(_useRootRotation),
         FIELD(_forceBias), FIELD(_scale));
DESCRIBE(DynamicCollisionReactor, FIELD(_duration), FIELD(_pushBackDistance));
DESCRIBE(SlowDownCollisionReactor, FIELD(_hideObject), FIELD(_object).Optional(), FIELD(_time));

void CollisionReactor::WhenCreated() {
    // The collider's identity is the key under which this reactor is registered; an object without
    // a collider is not registered.
    if (const auto collider = Find<Collider>())
        CollisionDictionary::Instance().AddReactor(collider->GetIdentity().Number(), this);
}

void CollisionReactor::HandleInteract(Weak<BaseCarController> vehicle) {
    if (collisionSounds.empty()) return;

    const auto clip = collisionSounds[Random::Range(0, static_cast<int>(collisionSounds.size()))];
    // The sound is placed halfway between the two pivots.
    const Vector3 between = (GetTransform()->Position() + vehicle->GetTransform()->Position()) / 2.0f;
    if (const auto sounds = GamePlaySoundManager::Instance()) sounds->PlayOneShotFx(clip, between, true);
    onCollisionEvent.Raise();
}

void SlowingReactor::SlowHard(Weak<BaseCarController> vehicle) {
    constexpr float resetAt = 0.3f;
    // Comes before the cooldown check, so a hit that is otherwise ignored still updates
    // SlowPercent for the next one.
    WorkOutSlow(*vehicle, resetAt);
    if (vehicle->InteractCooldown > 0) return;

    vehicle->Machine->ScaleSpeed(1 - SlowPercent);
    AttachmentCenter::Instance()->GetSlowAttachmentExtend()->AttachInstance(vehicle, 1, _slowDuration);
    vehicle->InteractCooldown = BaseCarController::InteractCoolDownStart;
}

void SlowingReactor::SlowSoftly(Weak<BaseCarController> vehicle) {
    constexpr float seconds = 0.5f;
    // Soft slowing has its own cooldown, so a recent hard hit does not block it. Unlike in
    // SlowHard, the share is left untouched while the cooldown runs.
    if (vehicle->InteractDecoCooldown > 0) return;

    WorkOutSlow(*vehicle, 0);
    AttachmentCenter::Instance()->GetSlowAttachmentExtend()->AttachInstance(vehicle, 1 - SlowPercent, seconds);
    vehicle->InteractDecoCooldown = vehicle->InteractDecoCooldownStart;
}

void SlowingReactor::WorkOutSlow(const BaseCarController& vehicle, float resetAt) {
    const auto& machine = *vehicle.Machine;
    // A hard hit resets at 0.3 or less: a kinematic piece that starts at 0.25 uses its _slowValue,
    // 0.3 by default. A soft hit passes 0, so only a share that has been clamped down to nothing
    // is reset.
    if (SlowPercent <= resetAt) SlowPercent = _slowValue;
    const float share =
        SkillAttachment::CalculateSlowPercent(machine.BaseMaxSpeed(), machine.ForwardSpeed, SlowPercent, true);
    // It carries over from hit to hit, and above 1 it would throw the car backwards.
    SlowPercent = Math::Clamp01(share * machine.DamageScale * (1 - vehicle.Resistance()));
}

void KinematicCollisionReactor::HandleInteract(Weak<BaseCarController> vehicle) {
    CollisionReactor::HandleInteract(vehicle);
    SlowHard(vehicle);
    // Runs even when SlowHard has returned early, so a car in its cooldown is still passed to the
    // shove.
    Shove(GetTransform(), vehicle);
}

void DynamicCollisionReactor::Interact(Weak<Transform> host) {
    // The prop leaves along the host's heading, not away from its position.
    Move(host->Forward());
}

void DynamicCollisionReactor::Move(Vector3 offsetUnit) {
    Slide(LevelDirection(offsetUnit));
}

void DynamicCollisionReactor::HandleInteract(Weak<BaseCarController> vehicle) {
    // The direction and the car's velocity are read before the base handler slows and shoves the
    // car. The sideways part points from car to prop, and the vertical part follows the car's own
    // climb or descent.
    const Vector3 away = Normalized(GetTransform()->Position() - vehicle->GetTransform()->Position());
    Slide({away.x, Normalized(vehicle->Rb()->Velocity()).y, away.z});
    KinematicCollisionReactor::HandleInteract(vehicle);
}

void DynamicCollisionReactor::Slide(Vector3 direction) {
    const auto pose = GetTransform();
    Tweens::Punch(Tweens::PositionOf(pose), LevelDirection(Random::InsideUnitSphere()), _duration);
    // The end point is fixed here from the current position: with the defaults, a level unit
    // direction moves the prop 5 units in 0.3 seconds.
    Tweens::Move(pose, pose->Position() + direction * _pushBackDistance, _duration);
}

void SlowDownCollisionReactor::WhenStarted() {
    if (_hideObject) Helper::Delay(this, _time, [this] { Helper::SetActive(_object, false); });
}

void SlowDownCollisionReactor::HandleInteract(Weak<BaseCarController> vehicle) {
    CollisionReactor::HandleInteract(vehicle);
    SlowSoftly(vehicle);
}

}  // namespace race
