/*
 * Keeps its own copy of the cars in running order and answers questions about places and states
 * from it. Update exchanges cars that are out of order, tells both of them, then raises OnChange
 * and rewrites the ranks on the cars' blackboards. Eliminating or stopping acts on the cars
 * themselves and leaves the list to the next Update.
 */
#include "race/session/leader_board_controller.h"

#include "race/blackboard/game_world.h"
#include "race/session/race_record.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

LeaderBoardController::LeaderBoardController(const List<CarHandle>& cars) : _list(cars.Copy()) {
    WriteRanks();
    GameWorld::Data().SetValue(BlackboardKeys::ListCarRank, _list);
}

void LeaderBoardController::Update() {
    bool hasChanged = false;
    bool involvesPlayer = false;
    for (int place = 0; place < Count() - 1; ++place) {
        // Stays the same car for the whole inner loop, even after an exchange. From the order 3,
        // 1, 2 one pass goes through 1, 3, 2 and 2, 3, 1 to 2, 1, 3, and the next pass finishes
        // it.
        const auto car = _list[place];
        for (int later = place + 1; later < Count(); ++later) {
            if (!RaceRecord::IsBehind(*car, *_list[later])) continue;

            car->OnRankChange.Raise(true);
            _list[later]->OnRankChange.Raise(false);
            std::swap(_list[place], _list[later]);
            involvesPlayer = _list[place]->IsPlayerCar || _list[later]->IsPlayerCar;
            hasChanged = true;
        }
    }
    if (!hasChanged) return;

    // Raised before the ranks are written, so a listener that needs the new order should ask this
    // board, not a car's blackboard.
    OnChange.Raise(involvesPlayer, 1);
    WriteRanks();
}

void LeaderBoardController::Settle() {
    // Passes after the order has settled return early and raise nothing.
    for (int pass = 0; pass < Count(); ++pass) Update();
}

void LeaderBoardController::Dispose() {
    _list.Clear();
    OnChange.RemoveAll();
    ElimilateAParticipant.RemoveAll();
}

int LeaderBoardController::PlayerPosition() const {
    // Without a player's car the index is -1, which makes the position 0.
    return _list.FindIndex([](CarHandle car) { return car->IsPlayerCar; }) + 1;
}

Weak<BaseCarController> LeaderBoardController::GetLastPositionCar(RacerState state) const {
    return _list.FindLast([&](CarHandle car) { return car->CurrentState == state; });
}

int LeaderBoardController::CarCounter(RacerState state) const {
    return _list.Count([&](CarHandle car) { return car->CurrentState == state; });
}

bool LeaderBoardController::IsPlayerAtLastPosition(RacerState state) const {
    const auto last = GetLastPositionCar(state);
    return last && last->IsPlayerCar;
}

int LeaderBoardController::CarsLeft() const {
    return _list.Count([](CarHandle car) { return !car->ActionTracker->IsKnockedOut; });
}

void LeaderBoardController::SetCarsFinisedState() {
    for (const auto& car : _list) car->ManuallyChangeState(RacerState::Finish);
}

void LeaderBoardController::ForceStopTheRace() {
    for (const auto& car : _list) car->StopRacing();
}

void LeaderBoardController::FinishTheRace() {
    for (const auto& car : _list) {
        if (!car->FinishedRace()) car->StopRacing();
    }
}

void LeaderBoardController::EliminateACar(CarHandle participant) {
    // Recorded before the event, so listeners that ask CarsLeft get a count without this car.
    participant->ActionTracker->KnockOut();
    ElimilateAParticipant.Raise(participant);
}

void LeaderBoardController::WriteRanks() {
    for (int place = 0; place < Count(); ++place) _list[place]->Data().SetValue(BlackboardKeys::Rank, place);
}

}  // namespace race
