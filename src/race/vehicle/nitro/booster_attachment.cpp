/*
 * Runs a timed boost on a car. Enabling starts the timer, the speed-up, the effects and, for the
 * player, an analytics event; each frame counts down and detaches at zero; disabling undoes the
 * stats and effects. Cars with acceleration presets go through the adaptive speed-up, the others
 * get a plain multiplier on their top speed.
 */
#include "race/vehicle/nitro/booster_attachment.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/vehicle/nitro/nitro_analytics.h"
#include "race/vehicle/vehicle_slots.h"
#include "services/analytics/event_names.h"
#include "services/analytics/parameter_names.h"

namespace race {

DESCRIBE(BoosterConfig, FIELD(Duration), FIELD(_booster));
DESCRIBE(BoosterAttachment, FIELD(_config));

void BoosterAttachment::Combine(Weak<UniqueAttachment> additive) {
    // The time is set, not added: a second pad with 1 s left of 3 gives 3 s again, not 4.
    if (additive.Is<BoosterAttachment>()) _timer = _config->Duration;
}

void BoosterAttachment::WhenEnabled() {
    _booster = _config->GetBoosterStatModify();
    _timer = _config->Duration;
    _target->OnAddAttachment() += Bind(this, &BoosterAttachment::HandleAddAttachment);

    auto& machine = *_target->Machine;
    // The same value serves as multiplier on both paths.
    machine.HasAccelerationAdaptivelyConfig ? _speedUp.Start(machine, _booster->Value)
                                            : machine.MaxSpeed.AddModify(_booster);
    ShowEffects(true);
    _target->OnPlayBoosterSfx.Raise();
    if (!_target->IsPlayerCar) return;

    using namespace FirebaseManager::ParameterName;
    const auto& slots = Global<VehicleSlots>();
    LogSpeedEvent(*_target, FirebaseManager::EventName::INGAME_BOOSTPAD_GET,
                  {{DURATION, _timer},
                   {SPEED_MULTIPLIER, _booster->Value},
                   {PROGRESS, slots.CompletedPathPercent(_target)},
                   {TIMEPLAY_GET, slots.RaceTime(_target)}});
}

void BoosterAttachment::EachFrame() {
    _timer -= Time::Delta();
    if (_target->Machine->HasAccelerationAdaptivelyConfig) _speedUp.Update(*_target->Machine);
    if (_timer <= 0) Detach();
}

void BoosterAttachment::WhenDisabled() {
    // Without a target there is no machine or event left to restore.
    if (!_target) return;

    auto& machine = *_target->Machine;
    if (machine.HasAccelerationAdaptivelyConfig) _speedUp.End(machine);
    machine.MaxSpeed.RemoveModify(_booster);
    _target->OnAddAttachment() -= Bind(this, &BoosterAttachment::HandleAddAttachment);
    ShowEffects(false);
}

void BoosterAttachment::ShowEffects(bool show) {
    _target->OnPlayBoosterVfx.Raise(show);
    _target->OnPlayJetFrameVFX.Raise(show);
    if (_target->IsPlayerCar) Global<VehicleSlots>().OnSpeedZoom.Raise(SpeedZoom::Booster, show);
}

void BoosterAttachment::HandleAddAttachment(Weak<Attachment> attachment) {
    // Tells the newcomer that it arrived during a speed-up.
    if (const auto extended = attachment.As<IExtendedBySpeedAttachment>()) extended->Extend = true;
    // Something that disables speed ends the boost before its time is up.
    if (attachment.Is<IDisableSpeedAttachment>()) Detach();
}

}  // namespace race
