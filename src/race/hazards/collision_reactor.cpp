#include "race/hazards/collision_reactor.h"

#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/math/random.h"
#include "engine/scene/transform.h"
#include "race/vehicle/attachments/attachment_center.h"
#include "race/vehicle/attachments/slow_attachment_extend.h"
#include "race/vehicle/car_operations.h"

namespace race {

DESCRIBE(CollisionReactor, FIELD(_slowDuration), FIELD(onCollisionEvent));
DESCRIBE(DynamicCollisionReactor, FIELD(_overrideDirection), FIELD(_pushDirection), FIELD(_forceBias), FIELD(_duration),
         FIELD(_pushBackDistance), FIELD(_scale), FIELD(_slowValue));

void DynamicCollisionReactor::Interact(Weak<Transform> host) {
    Move(host->Forward());
}

void DynamicCollisionReactor::Move(Vector3 offsetUnit) {
    Slide(Normalized(ProjectOnPlane(offsetUnit, Vectors::Up)));
}

void DynamicCollisionReactor::HandleInteract(Weak<BaseCarController> vehicle) {
    CollisionReactor::HandleInteract(vehicle);
    const Vector3 away = Normalized(GetTransform()->Position() - vehicle->GetTransform()->Position());
    Slide({away.x, Normalized(vehicle->Rb()->Velocity()).y, away.z});
    Slow(vehicle);

    const float strength = _forceBias * _scale;
    if (!_overrideDirection) return BaseCarControllerExtensions::HandleHitObstacle(vehicle, strength);
    BaseCarControllerExtensions::HandleHitObstacle(
        vehicle, GetTransform()->Rotation() * _pushDirection * Vectors::Forward * strength);
}

void DynamicCollisionReactor::Slide(Vector3 direction) {
    const auto pose = GetTransform();
    Tweens::Punch(Tweens::PositionOf(pose), Normalized(ProjectOnPlane(Random::InsideUnitSphere(), Vectors::Up)),
                  _duration);
    Tweens::Move(pose, pose->Position() + direction * _pushBackDistance, _duration);
}

void DynamicCollisionReactor::Slow(Weak<BaseCarController> vehicle) {
    constexpr float resetBelow = 0.3f;
    auto& machine = *vehicle->Machine;
    if (SlowPercent <= resetBelow) SlowPercent = _slowValue;
    SlowPercent =
        SkillAttachment::CalculateSlowPercent(machine.BaseMaxSpeed(), machine.ForwardSpeed, SlowPercent, true) *
        machine.DamageScale * (1 - vehicle->Resistance());
    if (vehicle->InteractCooldown > 0) return;

    machine.ScaleSpeed(1 - SlowPercent);
    AttachmentCenter::Instance()->GetSlowAttachmentExtend()->AttachInstance(vehicle, 1, _slowDuration);
    vehicle->InteractCooldown = BaseCarController::InteractCoolDownStart;
}

}  // namespace race
