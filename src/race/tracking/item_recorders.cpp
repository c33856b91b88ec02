/*
 * Turns a car's item events into counts, streaks and times, which are passed on as events. The
 * base class opens and closes the racing window from the car's start and finish; successes outside
 * it are ignored. Hits build a streak that a timer closes, other items count one success at a
 * time, and nitro measures the time between its start and its end.
 */
#include "race/tracking/item_recorders.h"

#include <utility>

#include "common/time/delays.h"
#include "race/tracking/vehicle_action.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

ItemRecorderBase::ItemRecorderBase(CarHandle car, Ability::Identity abilityType)
    : _car(car), _abilityType(abilityType) {
    car->OnStartRacing.AddListener(Bind(this, &ItemRecorderBase::CarStartRacingHandler));
    car->OnFinish.AddListener(Bind(this, &ItemRecorderBase::CarFinishHandler));
}

void ItemRecorderBase::CarFinishHandler() {
    // Must come before the flag is cleared: `NitroRecorder::FinishRecord` does nothing once the
    // race is over, and a burn still running would be lost.
    FinishRecord();
    _isRacing = false;
}

ItemInteractRecorder::ItemInteractRecorder(CarHandle car, Ability::Identity abilityType, Event<CarHandle>& hit)
    : ItemRecorderBase(car, abilityType) {
    hit += Bind(this, &ItemInteractRecorder::RecordInteract);
}

void ItemInteractRecorder::RecordInteract(CarHandle carInteract) {
    if (!_isRacing) return;
    if (carInteract != _car) {
        if (carInteract) carInteract->OnInteractedByOtherCarItem.Raise();
        ExtendStreak();
    }
    // Also raised when the car hits itself, with the streak's length unchanged.
    OnRecordKill.Raise(AbilityType(), _car, carInteract, _recordCountTemp);
}

void ItemInteractRecorder::ExtendStreak() {
    ++_useItemCount;
    ++_recordCountTemp;
    OnRecord.Raise(AbilityType(), _recordCountTemp);

    // Every new hit restarts the five seconds, so a streak lasts as long as the gaps stay shorter
    // than that.
    _streakTimer.Stop();
    _streakTimer = Helper::Delay(_car, TimeResetCountDown, Bind(this, &ItemInteractRecorder::FinishRecord));
    // From the sixth hit on, the last id is booked at once for each further hit. The streak goes
    // on, and books that id once more when it closes.
    if (_recordCountTemp > VehicleAction::GetIdKillCount())
        OnRecordAchivementKill.Raise(AbilityType(), VehicleAction::KillIds.back());
}

void ItemInteractRecorder::FinishRecord() {
    if (_recordCountTemp == 0) return;
    // The count is back at 0 before listeners run, and a later call finds nothing to book. Three
    // hits give "DOMINATING".
    OnRecordAchivementKill.Raise(AbilityType(), VehicleAction::GetIdKill(std::exchange(_recordCountTemp, 0)));
}

ItemNoneInteractRecorder::ItemNoneInteractRecorder(CarHandle car, Ability::Identity abilityType, Event<>& success)
    : ItemRecorderBase(car, abilityType) {
    success += Bind(this, [this] {
        if (_isRacing) StartRecord();
    });
}

void ItemNoneInteractRecorder::StartRecord() {
    ++_useItemCount;
    OnRecord.Raise(AbilityType(), 1);
}

NitroRecorder::NitroRecorder(CarHandle car)
    : ItemNoneInteractRecorder(car, Ability::Identity::Nitro, car->OnPlayerUseNitro) {
    car->OnStopUseNitro += Bind(this, &NitroRecorder::FinishRecord);
    car->OnInterruptNitro += Bind(this, &NitroRecorder::FinishRecord);
}

void NitroRecorder::Update(float dt) {
    if (_recording) _time += dt;
}

// Raises no `OnRecord`, unlike the base, which keeps burns out of whatever listens for item
// successes.
void NitroRecorder::StartRecord() {
    _recording = true;
    ++_useItemCount;
}

void NitroRecorder::FinishRecord() {
    if (!_isRacing) return;
    _recording = false;
    OnSaveTime.Raise(std::exchange(_time, 0));
}

}  // namespace race
