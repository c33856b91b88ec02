/*
 * Adapts the shared braking hit to oil, spikes and the electric storm. Each names the attacker's
 * tuning that it reads, then adds its own animation, smoke or effect around the base calls. The
 * oil attachment is only a carrier that puts the slowing one on the car and leaves.
 */
#include "race/items/hits/field_hits.h"

#include "engine/core/describe.h"
#include "race/blackboard/blackboard_keys.h"

namespace race {

DESCRIBE(OilSkid);
DESCRIBE(OilMoveLowSpeed);
DESCRIBE(OilAttachment, FIELD(lowSpeedAttachment));
DESCRIBE(SpikeAttachment);
DESCRIBE(ElectricStormAttachment);

void OilSkid::Begin() {
    BrakingHit::Begin();
    PlayAnimation(TrackTurnsRight());
    ShowSkid();
}

void OilSkid::Tick(float dt) {
    ShowSkid();
    BrakingHit::Tick(dt);
}

std::optional<HitAttributes> OilSkid::TuningOf(const Blackboard& attacker) const {
    return attacker.TryGetValue(BlackboardKeys::OilAttributes);
}

void OilMoveLowSpeed::Begin() {
    _target->OnGetOilLowSpeed.Raise();
    OilSkid::Begin();
    // The share is known only after the base Begin. A speed of 40 and a share of 0.25 give a
    // target of 30.
    _finalSpeed = SpeedAtHit() * (1 - _share);
}

void OilMoveLowSpeed::Tick(float dt) {
    // Braking stops as soon as the target speed is reached, even if its fixed time is not over, so
    // the car is not braked below it.
    if (_target->ForwardSpeed() <= _finalSpeed) EndBraking();
    OilSkid::Tick(dt);
}

void OilAttachment::WhenEnabled() {
    // Passing the master on lets the new attachment read the same attacker's tuning.
    lowSpeedAttachment->AttachInstance(_target, Master);
    Detach();
}

std::optional<HitAttributes> SpikeAttachment::TuningOf(const Blackboard& attacker) const {
    return attacker.TryGetValue(BlackboardKeys::SpikeAttributes);
}

void SpikeAttachment::Begin() {
    BrakingHit::Begin();
    PlayAnimation(true);
}

void SpikeAttachment::HandleAddAttachment(Weak<Attachment> attachment) {
    // A second spike is refused while one runs, so hits neither stack nor renew the time.
    if (attachment.Is<SpikeAttachment>()) attachment->Detach();
}

std::optional<HitAttributes> ElectricStormAttachment::TuningOf(const Blackboard& attacker) const {
    return attacker.TryGetValue(BlackboardKeys::ElectricstormAttributes);
}

void ElectricStormAttachment::Begin() {
    constexpr float extraSeconds = 0.1f;
    BrakingHit::Begin();
    // This must follow the base Begin, which sets the timer: a 2 second hit holds for 2.1, while
    // its stored length stays 2.
    _timer += extraSeconds;
    // The level is kept so that End switches off the same effect without asking the master again.
    _level = Master ? Master->Data().GetValue(BlackboardKeys::ElectricstormAttributes).level : 0;
    _target->OnPlayStormEffect.Raise(true, _level);
}

void ElectricStormAttachment::End() {
    _target->OnPlayStormEffect.Raise(false, _level);
    BrakingHit::End();
}

void ElectricStormAttachment::HandleAddAttachment(Weak<Attachment> attachment) {
    // A storm also keeps helpful attachments off the car, a shield among them, until it ends.
    if (attachment.Is<IPositiveAttachment>() || attachment.Is<ElectricStormAttachment>()) attachment->Detach();
}

}  // namespace race
