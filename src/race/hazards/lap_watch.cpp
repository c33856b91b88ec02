/*
 * Listens to lap changes for one hazard and reports when the last car has left it behind. It first
 * waits for the ranked cars and then subscribes to each of them. Once the car in last place has
 * reached the final lap, it checks that car's position every ten frames until the hazard lies
 * behind it.
 */
#include "race/hazards/lap_watch.h"

#include "engine/tasks/wait.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/blackboard/game_world.h"
#include "race/hazards/placement.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

List<Weak<BaseCarController>> CarsByPlace() {
    return GameWorld::Data().GetValue(BlackboardKeys::ListCarRank);
}

void LapWatch::Start(Weak<Component> host, Rules rules) {
    _host = host;
    _rules = std::move(rules);
    _routine = host->StartRoutine(Listen());
}

void LapWatch::Stop() {
    _routine.Stop();
    // Stopped before the cars were ready, the list is empty and there is nothing to unsubscribe. A
    // car that has gone is skipped.
    for (const auto& car : _vehicleListRank) {
        if (car) car->OnChangeLap -= Bind(this, &LapWatch::SetLapActive);
    }
}

Routine LapWatch::Listen() {
    while (CarsByPlace().IsEmpty()) co_await NextFrame();

    _vehicleListRank = CarsByPlace();
    for (const auto& car : _vehicleListRank) car->OnChangeLap += Bind(this, &LapWatch::SetLapActive);
    if (_rules.OnCarsReady) _rules.OnCarsReady();
}

void LapWatch::SetLapActive(int carLap) {
    // Any car can report here, so one that starts lap 2 while the leader is on lap 3 leaves this
    // at 3.
    _maxLapActive = std::max(_maxLapActive, carLap);
    if (_rules.OnLap) _rules.OnLap(_maxLapActive);
    if (_isStartHide || _vehicleListRank.IsEmpty()) return;

    const auto last = _vehicleListRank.Items().back();
    if (!last || last->CurrentLap < _rules.LastLap()) return;

    // Keeps later lap changes from starting a second wait. The new routine takes over the handle,
    // so `Stop` ends it too.
    _isStartHide = true;
    _routine = _host->StartRoutine(CheckLastCarPassed());
}

Routine LapWatch::CheckLastCarPassed() {
    constexpr int FramesBetweenLooks = 10;
    while (!HasLastCarPassed()) co_await WaitFrames(FramesBetweenLooks);
    _rules.OnPassed();
}

bool LapWatch::HasLastCarPassed() const {
    const auto hazard = _rules.Hazard();
    if (!hazard || _vehicleListRank.IsEmpty() || !_vehicleListRank.Items().back()) return true;

    const auto car = _vehicleListRank.Items().back()->GetTransform();
    const float distance = Distance(car->Position(), hazard->Position());
    // The upper limit keeps a hazard on a distant stretch from counting just because the car faces
    // away from it. Between 15 and 50, one 30 m behind counts and one 60 m behind does not.
    return distance > _rules.Nearest && distance < _rules.Furthest && LiesBehind(*car, hazard->Position());
}

}  // namespace race
