/*
 * Keeps a car's nitro between 0 and its capacity whenever some is added or set. The adding methods
 * share one clamped setter and differ in the events they raise. A pickup arrives as another tank
 * through Combine, which reports it and then adds its amount to this one.
 */
#include "race/vehicle/nitro/nitro_tank_attachment.h"

#include <limits>

#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "race/vehicle/nitro/nitro_analytics.h"
#include "race/vehicle/vehicle_slots.h"
#include "services/analytics/event_names.h"
#include "services/analytics/parameter_names.h"

namespace race {

DESCRIBE(NitroTankAttachment, FIELD(_amount));

void NitroTankAttachment::AddNitro(float addition) {
    SetNitroStartGame(_amount + addition);
    // Passes on the full addition, even if part of it did not fit: 30 on top of 90 fills the tank
    // to 100 but raises 30.
    _target->OnPlayCollectNitro.Raise(addition);
    if (IsHaveNitro()) _target->OnReceviedNitro.Raise();
}

void NitroTankAttachment::AddNitroWithoutEffect(float addition) {
    SetNitroStartGame(_amount + addition);
    if (IsHaveNitro()) _target->OnReceviedNitro.Raise();
}

void NitroTankAttachment::AddFullNitro(bool withEffect) {
    // Adding to the largest float does not overflow here, and the clamp brings the sum down to the
    // capacity.
    constexpr float Everything = std::numeric_limits<float>::max();
    withEffect ? AddNitro(Everything) : AddNitroWithoutEffect(Everything);
}

void NitroTankAttachment::SetNitroStartGame(float amount) {
    _amount = Math::Clamp(amount, 0, Capacity);
}

void NitroTankAttachment::Combine(Weak<UniqueAttachment> additive) {
    const auto pickup = additive.As<NitroTankAttachment>();
    if (!pickup) return Log::Warning("An unique attachment other than NitroTankAttachment whose code is 'Nitro'");

    _target->OnCollisionNitroTank.Raise(pickup->_amount);
    // Runs before the nitro is added, so the event's NITRO_BAR is the level before the pickup.
    if (IsTrackedCar(*_target)) TrackPickup(pickup->_amount);
    AddNitro(pickup->_amount);
}

void NitroTankAttachment::TrackPickup(float amount) {
    using namespace FirebaseManager::ParameterName;
    const auto& slots = Global<VehicleSlots>();
    LastTimeGetNitro = slots.RaceTime(_target);
    LogSpeedEvent(*_target, FirebaseManager::EventName::INGAME_NITRO_GET,
                  {{ADDITIONAL_AMOUNT, amount},
                   {NITRO_BAR, _amount},
                   {PROGRESS, slots.CompletedPathPercent(_target)},
                   {TIMEPLAY_GET, LastTimeGetNitro}});
}

}  // namespace race
