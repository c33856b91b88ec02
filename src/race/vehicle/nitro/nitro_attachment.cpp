/*
 * Holds two ways of burning nitro, which both pay for each frame from the car's tank and detach
 * when it cannot pay, when the car brakes or when something disables its speed. The full burn
 * otherwise has no time limit; the quick one also ends after a duration worked out from a fixed
 * amount. Enabling raises the stats and starts the effects, and disabling reverses that and adds
 * the player's distance to a running total. When a full burn arrives during a quick one, the quick
 * one detaches but leaves the shared effects on.
 */
#include "race/vehicle/nitro/nitro_attachment.h"

#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/vehicle/nitro/nitro_analytics.h"
#include "race/vehicle/nitro/nitro_tank_attachment.h"
#include "race/vehicle/player.h"
#include "race/vehicle/vehicle_slots.h"
#include "services/analytics/event_names.h"
#include "services/analytics/parameter_names.h"

namespace race {

DESCRIBE(NitroAttachment, FIELD(nitroDistance).Optional());
DESCRIBE(QuickNitroAttachment, FIELD(_totalAmountConsumed), FIELD(nitroDistance));

namespace {

float UseOfOneFrame(const BaseCarController& car) {
    // A rate of 20 per second over a 0.02 s frame uses 0.4.
    return car.Machine->NitroConsumeSpeed() * Time::Delta();
}

/// False, taking nothing, when the tank cannot pay for this frame.
bool BurnOneFrame(BaseCarController& car) {
    const float use = UseOfOneFrame(car);
    // A remainder smaller than one frame's use stays in the tank: with 0.3 left and 0.4 needed the
    // burn ends, so burning cannot push the amount below zero.
    if (car.NitroTankAmount() < use) return false;

    car.NitroTank->Consume(use);
    return true;
}

}  // namespace

void NitroAttachment::Attach(Weak<BaseCarController> target) {
    // The start of a race lights it on every car, and most have nothing to burn.
    if (target && target->NitroTankAmount() < UseOfOneFrame(*target)) return Detach();
    UniqueAttachment::Attach(target);
}

void NitroAttachment::WhenEnabled() {
    auto& machine = *_target->Machine;
    machine.HasAccelerationAdaptivelyConfig ? _speedUp.Start(machine, machine.NitroSpeedScaler) : ScaleStats(machine);
    // Cleared for each burn, because WhenDisabled reads it to decide whether to announce a normal
    // stop.
    _interrupted = false;
    _target->OnAddAttachment() += Bind(this, &NitroAttachment::HandleAddAttachment);
    if (_target->IsPlayerCar) StartPlayerBurn();
    ShowEffects(true);
    _target->OnPlayerUseNitro.Raise();
}

void NitroAttachment::EachFrame() {
    auto& machine = *_target->Machine;
    if (machine.HasAccelerationAdaptivelyConfig) _speedUp.Update(machine);

    const bool isBraking = machine.Brake.FinalStat() > 0;
    if (isBraking) _target->OnInterruptNitro.Raise();
    // The brake is tested first, so a braking frame costs no nitro.
    if (isBraking || !BurnOneFrame(*_target)) Detach();
}

void NitroAttachment::WhenDisabled() {
    if (!_target) return;

    auto& machine = *_target->Machine;
    if (machine.HasAccelerationAdaptivelyConfig) _speedUp.End(machine);
    for (const auto* modifier : {&_maxSpeedMinus, &_maxSpeedScaler, &_maxSpeedAddition})
        machine.MaxSpeed.RemoveModify(*modifier);
    machine.MaxAcceleration.RemoveModify(_maxAccelScaler);
    _target->OnAddAttachment() -= Bind(this, &NitroAttachment::HandleAddAttachment);

    if (_target->IsPlayerCar) {
        // The variable is optional. With 120 stored, a burn from 300 to 450 makes it 270.
        if (nitroDistance)
            nitroDistance->SetValue(nitroDistance->Value() + _target->CurrentDistance() - _distanceStartUseNitro);
        Global<VehicleSlots>().OnSpeedZoom.Raise(SpeedZoom::Nitro, false);
    }
    if (!_interrupted) _target->OnStopUseNitro.Raise();
    ShowEffects(false);
}

void NitroAttachment::ScaleStats(BaseCarMachine& machine) {
    // The tutorial's car is built without acceleration points on purpose.
    const bool isTutorial = Player::Ins() && Player::Ins()->IsInTutorial;
    // The message does not stop the burn: the scaling below still applies.
    if (_target->IsPlayerCar && !isTutorial)
        Log::Error("Chưa config logic nitro mới cho xe {}", _target->BodyTrans->Parent()->Name());

    // With a top speed of 60 that includes a bonus of 5, a scaler of 1.2 gives (60 - 5) * 1.2 + 5
    // = 71, where scaling everything would give 72.
    _maxSpeedMinus->Value = -machine.BonusSpeedFromAccessories();
    _maxSpeedScaler->Value = machine.NitroSpeedScaler;
    _maxSpeedAddition->Value = machine.BonusSpeedFromAccessories();
    _maxAccelScaler->Value = machine.NitroAccelerationScaler;
    for (const auto* modifier : {&_maxSpeedMinus, &_maxSpeedScaler, &_maxSpeedAddition})
        machine.MaxSpeed.AddModify(*modifier);
    machine.MaxAcceleration.AddModify(_maxAccelScaler);
}

void NitroAttachment::StartPlayerBurn() {
    using namespace FirebaseManager::ParameterName;
    const auto& slots = Global<VehicleSlots>();
    // WhenDisabled subtracts this from the distance at the end of the burn.
    _distanceStartUseNitro = _target->CurrentDistance();
    slots.OnSpeedZoom.Raise(SpeedZoom::Nitro, true);
    // Reports when the nitro was picked up next to when it is lit; the pickup time comes from the
    // tank, so the car must have one.
    LogSpeedEvent(*_target, FirebaseManager::EventName::INGAME_NITRO_USE,
                  {{TIMEPLAY_GET, _target->NitroTank->LastTimeGetNitro}, {TIMEPLAY_USE, slots.RaceTime(_target)}});
}

void NitroAttachment::ShowEffects(bool show) {
    _target->OnPlayBoosterVfx.Raise(show);
    _target->OnPlayJetFrameVFX.Raise(show);
    _target->OnPlayNitroSFX.Raise(show);
}

void NitroAttachment::HandleAddAttachment(Weak<Attachment> attachment) {
    // Done for whatever is added, before deciding whether this burn has to end.
    if (const auto extended = attachment.As<IExtendedBySpeedAttachment>()) extended->Extend = true;
    if (!_target || !attachment.Is<IDisableSpeedAttachment>()) return;

    _target->OnForceStopNitroVFX.Raise();
    _target->OnInterruptNitro.Raise();
    // Must be set before Detach, so that WhenDisabled leaves out OnStopUseNitro after the
    // interruption raised above.
    _interrupted = true;
    Detach();
}

void QuickNitroAttachment::WhenEnabled() {
    constexpr float LoopSoundDelay = 0.1f;
    auto& machine = *_target->Machine;
    // A takeover noted in an earlier burn would otherwise keep this one from switching its effects
    // off.
    _fullNitroAttachment = nullptr;
    // An amount of 10 at 20 per second lasts 0.5 s.
    _duration = _totalAmountConsumed->Value() / machine.NitroConsumeSpeed();
    _timer = 0;
    _maxSpeedScaler->Value = machine.NitroSpeedScaler;
    _maxAccelScaler->Value = machine.NitroAccelerationScaler;
    machine.MaxSpeed.AddModify(_maxSpeedScaler);
    machine.MaxAcceleration.AddModify(_maxAccelScaler);
    _target->OnAddAttachment() += Bind(this, &QuickNitroAttachment::HandleAddAttachment);

    _target->OnPlayNitroSoundStart.Raise(true);
    Helper::Delay(this, LoopSoundDelay, [this] {
        // The car may be gone by the time the delay runs out.
        if (_target) _target->OnPlayNitroSoundLoop.Raise(true);
    });
    if (_target->IsPlayerCar) Global<VehicleSlots>().OnSpeedZoom.Raise(SpeedZoom::Nitro, true);
    _distanceStartUseNitro = _target->CurrentDistance();
    _target->OnPlayNitroVFXSFX.Raise(true);
}

void QuickNitroAttachment::EachFrame() {
    _timer += Time::Delta();
    // Whichever comes first ends the burn. The frame is paid for before the time is compared, and
    // a braking frame is not paid for at all.
    if (_target->Machine->Brake.FinalStat() > 0 || !BurnOneFrame(*_target) || _timer > _duration) Detach();
}

void QuickNitroAttachment::WhenDisabled() {
    if (!_target) return;

    _target->OnAddAttachment() -= Bind(this, &QuickNitroAttachment::HandleAddAttachment);
    _target->Machine->MaxSpeed.RemoveModify(_maxSpeedScaler);
    _target->Machine->MaxAcceleration.RemoveModify(_maxAccelScaler);
    if (_target->IsPlayerCar) {
        const float driven = _target->CurrentDistance() - _distanceStartUseNitro;
        if (driven < 0) Log::Warning("Distance use Nitro < 0");
        nitroDistance->SetValue(nitroDistance->Value() + driven);
    }
    // The full burn has taken over: this one's stats and distance are settled above, while the
    // zoom and effects carry on without a break.
    if (_fullNitroAttachment) return;

    if (_target->IsPlayerCar) Global<VehicleSlots>().OnSpeedZoom.Raise(SpeedZoom::Nitro, false);
    _target->OnPlayNitroVFXSFX.Raise(false);
    _target->OnPlayNitroEnd.Raise();
}

void QuickNitroAttachment::HandleAddAttachment(Weak<Attachment> attachment) {
    if (const auto extended = attachment.As<IExtendedBySpeedAttachment>()) extended->Extend = true;
    if (!_target) return;

    const bool isDisabled = attachment.Is<IDisableSpeedAttachment>();
    if (isDisabled) _target->OnForceStopNitroVFX.Raise();
    // Has to be known before Detach, since WhenDisabled uses it to decide whether the effects stay
    // on.
    _fullNitroAttachment = attachment.As<NitroAttachment>();
    if (isDisabled || _fullNitroAttachment) Detach();
}

}  // namespace race
