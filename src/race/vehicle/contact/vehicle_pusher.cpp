#include "race/vehicle/contact/vehicle_pusher.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/vehicle/attachments/attachment_center.h"
#include "race/vehicle/attachments/slow_attachment_extend.h"
#include "race/vehicle/attachments/status_effects.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(VehiclePusher, FIELD(_body), FIELD(_stunPrefab), FIELD(_localFrontPoint), FIELD(_duration),
         FIELD(_stunDuration), FIELD(_slowPercent), FIELD(_cooldown), FIELD(_forceBias));

namespace {

struct PushReaction {
    VehicleImpactZone Zone;
    bool IsOnLeft;
    Event<bool> CarEvents::* Hit;
    Event<> CarEvents::* Sparks;
    VehicleAnimation Animation;
};

const PushReaction& ReactionTo(VehicleImpactZone zone) {
    using enum VehicleImpactZone;
    using enum VehicleAnimation;
    constexpr auto LeftSparks = &CarEvents::OnQuickCollideEffectLeftPlay;
    constexpr auto RightSparks = &CarEvents::OnQuickCollideEffectRightPlay;
    static constexpr std::array<PushReaction, 6> Reactions{{
        {FrontLeft, true, &CarEvents::OnCarHitInFront, LeftSparks, ImpactFrontLeft},
        {FrontRight, false, &CarEvents::OnCarHitInFront, RightSparks, ImpactFrontRight},
        {Left, true, &CarEvents::OnCarHitInSide, LeftSparks, ImpactLeft},
        {Right, false, &CarEvents::OnCarHitInSide, RightSparks, ImpactRight},
        {BackLeft, true, &CarEvents::OnCarHitInBack, nullptr, ImpactBackLeft},
        {BackRight, false, &CarEvents::OnCarHitInBack, RightSparks, ImpactBackRight},
    }};
    return *std::ranges::find(Reactions, zone, &PushReaction::Zone);
}

}  // namespace

VehicleImpactZone VehiclePusher::FindPushZone(Vector3 otherFrontInThisLocalSpace, Vector3 thisFrontInOtherLocalSpace) {
    using enum VehicleImpactZone;
    constexpr float Behind = -1;
    const bool isOnLeft = otherFrontInThisLocalSpace.x > 0;
    if (otherFrontInThisLocalSpace.z < Behind) return isOnLeft ? FrontLeft : FrontRight;
    if (thisFrontInOtherLocalSpace.z < Behind) return isOnLeft ? BackLeft : BackRight;
    return isOnLeft ? Left : Right;
}

bool VehiclePusher::IsOverrided(const BaseCarController& car) {
    return static_cast<bool>(car.FindAttachment<IUnpushableAttachment>());
}

void VehiclePusher::HandleInteract(Weak<BaseCarController> vehicle) {
    if (IsOverrided(*vehicle)) return;

    const auto pushed = vehicle->Rb();
    const auto zone = FindPushZone(_body->InverseTransformPoint(pushed->TransformPoint(_localFrontPoint)),
                                   pushed->InverseTransformPoint(_body->TransformPoint(_localFrontPoint)));
    const auto& reaction = ReactionTo(zone);
    pushed->SetRotation(vehicle->Projector().Rotation());
    Slow(vehicle);
    Shove(*vehicle, reaction.IsOnLeft);

    (*vehicle.*reaction.Hit).Raise(false);
    if (reaction.Sparks) (*vehicle.*reaction.Sparks).Raise();
    vehicle->PlayAnimation.Raise(reaction.Animation);

    const auto stun = _stunPrefab->GetInstance<StunAttachment>();
    stun->Duration = _stunDuration;
    stun->Attach(vehicle);

    vehicle->OnImpact.Raise(zone);
    vehicle->OnImpactOtherCar.Raise(_body->FindInParents<BaseCarController>());
}

void VehiclePusher::Slow(Weak<BaseCarController> vehicle) {
    constexpr float MaxSlowPercent = 0.05f;
    const float share = SkillAttachment::CalculateSlowPercent(vehicle->Machine->BaseCarSpeed(), vehicle->ForwardSpeed(),
                                                              _slowPercent, false);
    _slowPercent = Math::Clamp(share, 0, MaxSlowPercent);
    if (Time::PreciseNow() < _nextSlowTime) return;

    _nextSlowTime = Time::PreciseNow() + _cooldown;
    const auto center = AttachmentCenter::Instance();
    if (const auto slow = center ? center->GetSlowAttachmentExtend() : nullptr)
        slow->AttachInstance(vehicle, 1 - _slowPercent, _duration);
}

void VehiclePusher::Shove(BaseCarController& vehicle, bool isHitOnLeft) const {
    float side = isHitOnLeft ? 1 : -1;
    if (vehicle.HittingBorder && vehicle.Offset() * side > 0) side = -side;  // Back to the road, not into the wall.
    vehicle.Rb()->AddForce(_body->TransformVector(Vectors::Right) * side * _forceBias, ForceMode::VelocityChange);
}

}  // namespace race
