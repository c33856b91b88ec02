/*
 * Carries out the slowdown that several items share. Begin works out the strength and length of
 * the hit and overrides the car's acceleration with a strong negative value, and Tick later swaps
 * that for a low positive one until the time is up. End takes back the acceleration and steering
 * modifiers that Begin added. Derived hits supply the tuning and may add animation and skid smoke.
 */
#include "race/items/hits/braking_hit.h"

#include "engine/core/describe.h"
#include "engine/scene/transform.h"
#include "race/items/hits/status_hits.h"
#include "race/items/item_hits.h"

namespace race {

DESCRIBE(BrakingHit, FIELD(_slowPercent), FIELD(_duration), FIELD(_flickAttachment).Optional());

BrakingHit::BrakingHit(const Rules& rules)
    : _item(rules.Item),
      _slowPercent(rules.SlowPercent),
      _duration(rules.Duration),
      _slow(rules.BrakeName, FloatStatModify::Override, 0, StatModifyLevel::High) {
    SkillType = rules.Item;
    if (rules.SteeringLockName)
        _steeringLock = New<BooleanStatModify>(rules.SteeringLockName, BooleanStatModify::Or, true);
}

void BrakingHit::Begin() {
    constexpr float brakingSeconds = 0.35f;
    // This comes first because the timer and the braking below use the seconds and the share that
    // it sets.
    SetupData();
    _timer = _seconds;
    _brakingLeft = brakingSeconds;

    // Two hits in quick succession do not brake twice.
    const bool brakes = _target->InteractCooldown <= 0;
    // Spreads the loss over the braking time: a speed of 70 and a share of 0.25 lose 17.5, so the
    // acceleration is -50 for 0.35 seconds. During the cooldown it is 0, and the car merely stops
    // accelerating.
    _slow->Value = brakes ? -SpeedAtHit() * _share / brakingSeconds : 0;
    if (brakes) _target->InteractCooldown = BaseCarController::InteractCoolDownStart;

    _target->Machine->CurrentAcceleration.AddModify(_slow);
    if (_steeringLock) _target->CantSteer().AddModify(_steeringLock);
    if (_flickAttachment) _flickAttachment->AttachFor(_target, _seconds);
    RefreshLock(*_target);
}

void BrakingHit::Tick(float dt) {
    if ((_brakingLeft -= dt) <= 0) EndBraking();
    if ((_timer -= dt) <= 0) Detach();
}

void BrakingHit::End() {
    RefreshLock(*_target);
    SetSkidding(false);
    if (_steeringLock) _target->CantSteer().RemoveModify(_steeringLock);
    _target->Machine->CurrentAcceleration.RemoveModify(_slow);
}

bool BrakingHit::TrackTurnsRight() const {
    return Dot(_target->Projector().Tangent, _target->GetTransform()->Right()) > 0;
}

void BrakingHit::ShowSkid() {
    constexpr float recoverySeconds = 0.5f;
    // A hit of half a second or less never smokes.
    SetSkidding(_timer > recoverySeconds);
}

void BrakingHit::SetupData() {
    const auto tuning = Master ? TuningOf(Master->Data()) : std::nullopt;
    const float vulnerability = Vulnerability(_target, _item);
    // The tuning holds a percentage and the fallback a fraction, so a tuned 40 equals a fallback
    // of 0.4. Vulnerability scales both the strength and the length.
    const float share = (tuning ? tuning->SlowSpeedPercent / 100 : _slowPercent) * vulnerability;
    const auto& machine = *_target->Machine;
    _share = CalculateSlowPercent(machine.BaseCarSpeed(), machine.ForwardSpeed, share, true) * machine.DamageScale;
    _seconds = (tuning ? tuning->TimeSpeedChange : _duration) * vulnerability * machine.DamageScale;
}

// While it lasts it is said every frame, since the car's own drift switches the same smoke.
void BrakingHit::SetSkidding(bool skidding) {
    // The off signal goes out only if this hit had smoke on, so one that never skidded leaves the
    // car's own drift smoke alone.
    if (std::exchange(_isSkidding, skidding) || skidding) _target->OnDriftVFX.Raise(skidding);
}

}  // namespace race
