/*
 * Implements effects that change a car's handling while they are switched on. `WhenEnabled` adds
 * modifiers to the car's stats or sets its flags, and `WhenDisabled` takes them back. The timed
 * ones also load `_timer` at the start, and the shared `EachFrame` detaches them when it runs out.
 * Pavement friction instead watches the car's position, and the broken state has no timer at all.
 */
#include "race/vehicle/attachments/status_effects.h"

#include "common/components/game_layers.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/body/physic_body.h"

namespace race {

DESCRIBE(TimedAttachment);
DESCRIBE(StunAttachment, FIELD(Duration));
DESCRIBE(SlipAttachment, FIELD(_duration), FIELD(_sidewaysDragModify));
DESCRIBE(SpeedModifyAttachment, FIELD(_duration), FIELD(_speedScaler), FIELD(_maxSpeedScaler), FIELD(_maxAccelScaler));
DESCRIBE(GhostPhysicAttachment, FIELD(_duration));
DESCRIBE(PavementFrictionAttachment, FIELD(_limit), FIELD(_scaler));
DESCRIBE(BrokenAttachment, FIELD(_brake));

void TimedAttachment::EachFrame() {
    _timer -= Time::Delta();
    if (_timer <= 0) Detach();
}

void StunAttachment::WhenEnabled() {
    _timer = Duration;
    _target->SteerWeight().AddModify(_reduceSteer);
}

void StunAttachment::WhenDisabled() {
    if (_target) _target->SteerWeight().RemoveModify(_reduceSteer);
}

void SlipAttachment::WhenEnabled() {
    _timer = _duration;
    // A car whose body is of another type gets no change in grip, though the effect still runs its
    // time.
    if (const auto body = _target->Rb().As<PhysicBody>()) body->SidewaysDrag().AddModify(_sidewaysDragModify);
}

void SlipAttachment::WhenDisabled() {
    if (!_target) return;
    if (const auto body = _target->Rb().As<PhysicBody>()) body->SidewaysDrag().RemoveModify(_sidewaysDragModify);
}

// Sets the factor on top speed; the one-time scaling of the present speed uses `_speedScaler` and
// is not affected.
SpeedModifyAttachment& SpeedModifyAttachment::ChangeSpeedScaler(float scale) {
    _maxSpeedScaler->Value = scale;
    return *this;
}

SpeedModifyAttachment& SpeedModifyAttachment::ChangeAccelerationScaler(float scale) {
    _maxAccelScaler->Value = scale;
    return *this;
}

void SpeedModifyAttachment::WhenEnabled() {
    _timer = _duration;
    _target->Machine->MaxSpeed.AddModify(_maxSpeedScaler);
    _target->Machine->MaxAcceleration.AddModify(_maxAccelScaler);
    // Applied once to the present speed, and not reversed in `WhenDisabled` as the two modifiers
    // are.
    _target->Machine->ScaleSpeed(_speedScaler);
}

void SpeedModifyAttachment::WhenDisabled() {
    if (!_target) return;

    _target->Machine->MaxSpeed.RemoveModify(_maxSpeedScaler);
    _target->Machine->MaxAcceleration.RemoveModify(_maxAccelScaler);
}

void GhostPhysicAttachment::WhenEnabled() {
    _timer = _duration;
    _target->OnPlayChangePhysicMode.Raise(GameLayers::Ghost);
    _target->IsInvisible = true;
}

void GhostPhysicAttachment::WhenDisabled() {
    if (!_target) return;

    _target->ResetPhysicMode.Raise();
    // The flag is shared by several kinds of attachment, so it may be cleared only when no other
    // one still hides the car.
    _target->IsInvisible = IsHiddenByAnother(*this);
}

bool IsHiddenByAnother(const Attachment& ending) {
    return ending.Target()->Attachments().Any([&](Weak<Attachment> other) {
        // `Detach` switches an attachment off before taking it off the list, so the ending one is
        // still listed here and has to be left out.
        return other != &ending && (other.Is<IInvisibleAttachment>() || other.Is<GhostPhysicAttachment>());
    });
}

void PavementFrictionAttachment::EachFrame() {
    // Offset counts to either side: with a limit of 11, both 12 and -12 are on the pavement, while
    // exactly 11 is not. Leaving the `Race` state lifts the effect as well.
    SetOnPavement(_target->CurrentState == RacerState::Race && std::abs(_target->Offset()) > _limit);
}

void PavementFrictionAttachment::WhenDisabled() {
    SetOnPavement(false);
}

void PavementFrictionAttachment::SetOnPavement(bool isOnPavement) {
    // Called every frame, but goes on only when the answer changes, so the stats are touched and
    // the events raised once per crossing.
    if (std::exchange(_onSideWalkPrevious, isOnPavement) == isOnPavement || !_target) return;

    for (auto* const stat : {&_target->Machine->MaxSpeed, &_target->Machine->MaxAcceleration}) {
        stat->RemoveModify(_scaler);
        if (isOnPavement) stat->AddModify(_scaler);
    }
    (isOnPavement ? _target->OnEnterPavement : _target->OnExitPavement).Raise();
}

void BrokenAttachment::WhenEnabled() {
    // Its own arrival was announced before it was switched on, so it does not refuse itself. Later
    // arrivals are detached during their announcement, before they are switched on.
    _target->OnAddAttachment() += Bind(this, &BrokenAttachment::Refuse);
    _target->Machine->Brake.AddModify(_brake);
}

void BrokenAttachment::WhenDisabled() {
    if (!_target) return;

    _target->Machine->Brake.RemoveModify(_brake);
    _target->OnAddAttachment() -= Bind(this, &BrokenAttachment::Refuse);
}

}  // namespace race
