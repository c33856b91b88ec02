#include "race/items/hits/weapon_hits.h"

#include "engine/cameras/impulse_source.h"
#include "engine/core/describe.h"
#include "engine/scene/transform.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/items/skills/meteor.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(FlipRocketAttachment, FIELD(_source));
DESCRIBE(BazookaFlipAttachment);
DESCRIBE(ShockWaveConfig, FIELD(TimePushActive), FIELD(MinPushAngle));
DESCRIBE(ShockWaveAttachment, FIELD(_config), FIELD(_forwardForce), FIELD(_sidewaysForce));
DESCRIBE(SpeedLossImpulse, FIELD(_source), FIELD(_velocityChangeThreshold), FIELD(_weights));

void FlipRocketAttachment::Init(Weak<BaseCarController> master, bool isRight) {
    Master = master;
    _isRight = isRight;
}

std::optional<HitAttributes> FlipRocketAttachment::TuningOf(const Blackboard& attacker) const {
    return attacker.TryGetValue(BlackboardKeys::RocketAttributes);
}

void FlipRocketAttachment::Begin() {
    if (const auto meteor = _target->FindAttachment<MeteorSkill>()) meteor->Detach();
    BrakingHit::Begin();

    if (Player::Ins() && Player::Ins()->IsInTutorial) return _target->OnPlayRollAnim.Raise(_isRight);
    if (!_target->UsingFictionSkill) return PlayAnimation(_isRight);

    _target->PlayAnimationNew.Raise(VehicleAnimation::BackFlipRight);
    _source->GenerateAt(_target->GetTransform()->Position(), Vectors::One);
}

std::optional<HitAttributes> BazookaFlipAttachment::TuningOf(const Blackboard& attacker) const {
    return attacker.TryGetValue(BlackboardKeys::BazookaAttributes);
}

void BazookaFlipAttachment::Begin() {
    BrakingHit::Begin();
    PlayAnimation(TrackTurnsRight());
}

void BazookaFlipAttachment::Tick(float dt) {
    ShowSkid();
    BrakingHit::Tick(dt);
}

Vector3 ShockWaveAttachment::CalculatePushDirection(const BaseCarController& master,
                                                    const BaseCarController& target) const {
    return PushDirection(master.GetTransform()->Forward(), target.Rb()->Position() - master.Rb()->Position(),
                         master.Projector().Normal);
}

Vector3 ShockWaveAttachment::GetPushDirection(const Transform& origin, const Transform& targetTrans) const {
    return PushDirection(origin.Forward(), targetTrans.Position() - origin.Position(), Vectors::Up);
}

Vector3 ShockWaveAttachment::PushDirection(Vector3 forward, Vector3 offset, Vector3 normal) const {
    const Vector3 line = Dot(forward, offset) > 0 ? forward : -forward;
    const float bearing = SignedAngle(line, Normalized(offset), Vectors::Up);
    const float angle = std::max(std::abs(bearing), _config->MinPushAngle);
    return AngleAxis(bearing < 0 ? -angle : angle, normal) * line;
}

std::optional<HitAttributes> ShockWaveAttachment::TuningOf(const Blackboard& attacker) const {
    return attacker.TryGetValue(BlackboardKeys::ShockwaveAttributes);
}

void ShockWaveAttachment::Begin() {
    BrakingHit::Begin();
    if (!Master) return;

    const Vector3 direction = CalculatePushDirection(*Master, *_target);
    PlayAnimation(Dot(direction, Master->GetTransform()->Right()) <= 0);
    const Vector3 local = _target->Rb()->InverseTransformVector(direction);
    _target->Rb()->AddRelativeForce({local.x * _sidewaysForce, 0, local.z * _forwardForce}, ForceMode::VelocityChange);
}

void SpeedLossImpulse::Begin() {
    _target->Machine->NonShakeCamera = true;
    _previousVelocity.reset();
}

void SpeedLossImpulse::Tick(float) {
    if (_target->CurrentState != RacerState::Race) return;

    const Vector3 velocity = _target->Rb()->Velocity();
    const Vector3 previous = std::exchange(_previousVelocity, velocity).value_or(velocity);
    if (!_target->IsPlayerCar || Length(previous) - Length(velocity) <= _velocityChangeThreshold) return;
    if (std::exchange(_target->Machine->NonShakeCamera, false) || _target->IsInvisible) return;

    // The camera looks the car's way and swings along its own axes, so it lurches on for a moment as the car slows.
    const auto car = _target->GetTransform();
    _source->GenerateAt(car->Position(), car->InverseTransformDirection(previous - velocity) * _weights);
}

}  // namespace race
