/*
 * Gathers what one car does in a race into a table of units by action id. On creation the tracker
 * builds a recorder for each item and subscribes to the car and to those recorders; their events,
 * the collisions and the drifts then all end in `RecordAction`. `TickUpdate` runs the clock, the
 * drift check and the recorders between the car's start and its finish. The slots filled here let
 * other code ask for a car's time and progress without knowing this class.
 */
#include "race/tracking/vehicle_action_tracker.h"

#include <utility>

#include "common/events/static_event_broker.h"
#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/text/format.h"
#include "race/tracking/vehicle_action.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/driving/drift.h"
#include "race/vehicle/vehicle_slots.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(VehicleActionTracker, FIELD(_thisCar), FIELD(_drift));

namespace {

/// After the recorders, which still have streaks to book at the finish.
constexpr int TrackerPriority = 9;
constexpr int OwnFinishTimePriority = 1;
constexpr int KnockOutTimePriority = 2;

// Each tracker fills the same global slots again. That does no harm, since the functions hold no
// tracker and find the right one through the car they are given.
void FillVehicleSlots() {
    auto& slots = Global<VehicleSlots>();
    slots.RaceTime = [](Weak<BaseCarController> car) {
        return car->ActionTracker ? car->ActionTracker->CurentRaceTime() : 0.0f;
    };
    slots.CompletedPathPercent = [](Weak<BaseCarController> car) {
        return static_cast<float>(car->ActionTracker ? car->ActionTracker->PlayerPathCompletedPercents() : 0);
    };
}

}  // namespace

// Leaves `_isRacing` alone, so the clock runs on until the car itself finishes. The time is stored
// now, under a higher priority than the one `VehicleEndRaceHandler` uses later.
void VehicleActionTracker::KnockOut() {
    IsKnockedOut = true;
    RaceEnded = true;
    FinishRaceTime.SetValue(_raceTime, KnockOutTimePriority);
}

int VehicleActionTracker::PlayerPathCompletedPercents() const {
    if (!_thisCar->Path()) return 0;
    // Distance over the length of all laps: 1500 on a path of 1000 with 3 laps gives 0.5, so 50
    // percent.
    const float share =
        _thisCar->CurrentDistance() / _thisCar->Path()->Length() / static_cast<float>(GameStatic::LapCount());
    // The small addition makes up for rounding just below a whole number: 99.96 becomes 100.01 and
    // counts as 100.
    return std::clamp(Math::FloorToInt(share * 100 + 0.05f), 0, 100);
}

void VehicleActionTracker::RecordAction(std::string_view actionId, float value) {
    OnRecordAction(actionId, value);
    auto& entry = AchivementResults.GetOrAdd(actionId);
    // A new key starts with an empty pointer, so the first record of an action creates its result.
    if (!entry) entry = New<AchivementResult>({.Id = actionId});
    entry->Units += value;
}

// Earlier places go first, so that a car holds one at most. Place 2 leaves "SECOND_PLACE"; place 4
// has no id and leaves none.
void VehicleActionTracker::AddPlaceAchievement(int place) {
    for (const auto& id : AchivementResults.Keys().Where(VehicleAction::IsPlaceAchievement))
        AchivementResults.Remove(id);
    if (const auto id = VehicleAction::TryGetIdPlace(place)) RecordAction(*id, 1);
}

List<Shared<AchivementResult>> VehicleActionTracker::AchivementResultsClone() const {
    // Copies the results themselves and not just the pointers, so later records don't change a
    // list already handed out.
    const auto copies =
        AchivementResults.Values().Select([](const auto& entry) { return New<AchivementResult>(*entry); });
    std::string lines;
    for (const auto& entry : copies) lines += fmt::format("{} : {}\n", entry->Id.Str(), entry->Units);
    Log::Info("Player{}: \n{}", Name(), lines);
    return copies;
}

void VehicleActionTracker::RegisterRecordAchievements(const Action<Ability::Identity, std::string_view>& listener) {
    for (const auto& recorder : _recorders) recorder->OnRecordAchivementKill += listener;
}

void VehicleActionTracker::RegisterRecord(const Action<Ability::Identity, int>& listener) {
    for (const auto& recorder : _recorders) recorder->OnRecord += listener;
}

void VehicleActionTracker::RegisterRecordKill(const Action<Ability::Identity, CarHandle, CarHandle, int>& listener) {
    for (const auto& recorder : _recorders) {
        // The other recorders have no such event, as they involve no second car.
        if (const auto hitting = recorder.As<ItemInteractRecorder>()) hitting->OnRecordKill += listener;
    }
}

void VehicleActionTracker::TickUpdate(float dt) {
    if (!_isRacing) return;
    _raceTime += dt;
    TrackDrift();
    for (const auto& recorder : _recorders) recorder->Update(dt);
}

void VehicleActionTracker::WhenCreated() {
    _thisCar->ActionTracker = this;
    FillVehicleSlots();
    // The recorders must exist before the registrations below, which go through the list once and
    // would miss any added later. The nitro recorder is also used without a check for its absence.
    CreateRecorders();
    ListenToCar();

    RegisterRecordAchievements(Bind(this, [this](Ability::Identity, std::string_view id) { RecordAction(id, 1); }));
    // The streak's length is ignored: each success adds one, whether it stands alone or extends a
    // streak.
    RegisterRecord(Bind(this, [this](Ability::Identity item, int) {
        ++UseItemSuccessCount.GetOrAdd(item);
        RecordAction(VehicleAction::ItemUsed, 1);
    }));
    TryGetRecorder<NitroRecorder>()->OnSaveTime +=
        Bind(this, [this](float seconds) { RecordAction(VehicleAction::Nitro, seconds); });
}

void VehicleActionTracker::CreateRecorders() {
    using enum Ability::Identity;
    constexpr std::pair<Ability::Identity, Event<CarHandle> CarEvents::*> HittingItems[]{
        {Oil, &CarEvents::OnOilInteractCar},
        {Rocket, &CarEvents::OnRocketInteractCar},
        {Bazooka, &CarEvents::OnBzkInteractCar},
        {Spike, &CarEvents::OnSpikeInteractCar},
        {Storm, &CarEvents::OnElectricStormInteractCar},
        {StealNitro, &CarEvents::OnStealNitroInteractCar},
        {Shockwave, &CarEvents::OnShockWaveInteractCar},
        {Magnet, &CarEvents::OnMagnetoInteractCar},
        {Radar, &CarEvents::OnRadarInteractCar},
    };
    // The table holds pointers to members of `CarEvents`, so the car is viewed as that base to
    // pick out its own event for each item.
    CarEvents& events = *_thisCar;
    for (const auto& [item, hit] : HittingItems)
        _recorders.emplace_back(New<ItemInteractRecorder>(_thisCar, item, events.*hit));
    _recorders.emplace_back(New<ItemNoneInteractRecorder>(_thisCar, Blink, events.OnCarBlink));
    _recorders.emplace_back(New<ItemNoneInteractRecorder>(_thisCar, Shield, events.OnShiedCarSuccessInterception));
    _recorders.emplace_back(New<NitroRecorder>(_thisCar));
}

void VehicleActionTracker::ListenToCar() {
    _thisCar->OnStartRacing.AddListener(Bind(this, &VehicleActionTracker::StartRaceHandler), TrackerPriority);
    _thisCar->OnFinish.AddListener(Bind(this, &VehicleActionTracker::VehicleEndRaceHandler), TrackerPriority);
    _thisCar->OnPassesACheckPoint += Bind(this, [this](int index) { CheckPointIndexReached.Add(index); });
    for (auto* hit : {&_thisCar->OnCarHitInBack, &_thisCar->OnCarHitInFront, &_thisCar->OnCarHitInSide})
        *hit += Bind(this, &VehicleActionTracker::RecordCollision);
    // After a reconnection the clock takes the time that the event carries and counts on from
    // there.
    Broker().OnReconnectSuccess += Bind(this, &VehicleActionTracker::SetRaceTime);
}

void VehicleActionTracker::StartRaceHandler() {
    _raceTime = 0;
    RaceEnded = false;
    _isRacing = true;
}

void VehicleActionTracker::VehicleEndRaceHandler() {
    // A drift still under way at the finish is dropped without being booked, since the ticks that
    // would notice its end have stopped.
    _driftState = false;
    _isRacing = false;
    FinishRaceTime.SetValue(_raceTime, OwnFinishTimePriority);
    RaceEnded = true;
    Log::Info("[Finish race] VehicleActionTracker");
}

void VehicleActionTracker::TrackDrift() {
    // Acts only when the drift begins or ends. One that begins at 400 along the path and ends at
    // 460 books 60.
    if (_drift->IsDrifting == _driftState) return;
    _driftState = _drift->IsDrifting;
    if (_driftState) {
        _distanceStartDrift = _thisCar->CurrentDistance();
    } else {
        RecordAction(VehicleAction::Drifted, _thisCar->CurrentDistance() - _distanceStartDrift);
    }
}

void VehicleActionTracker::RecordCollision() {
    // Bumps before the start and after the finish don't count.
    if (_isRacing) RecordAction(VehicleAction::Collision, 1);
}

}  // namespace race
