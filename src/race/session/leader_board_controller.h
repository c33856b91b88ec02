#pragma once

#include "engine/core/event.h"
#include "engine/core/list.h"
#include "race/basics/car_enums.h"

namespace race {

class BaseCarController;

/// The running order of a race by the rules of `RaceRecord`, best first. It also writes each car's rank to that car's
/// blackboard.
class LeaderBoardController : public Tracked {
public:
    using CarHandle = Weak<BaseCarController>;

    explicit LeaderBoardController(const List<CarHandle>& cars);

    /// One pass, which may leave the order unfinished until the next.
    void Update();
    /// As many passes as it takes.
    void Settle();
    void Dispose();

    const List<CarHandle>& CarLeaderBoard() const { return _list; }
    int Count() const { return _list.Count(); }
    // From 0; -1 for a car that is not in the race.
    int IndexOf(CarHandle vehicle) const { return _list.IndexOf(vehicle); }
    int GetRank(CarHandle car) const { return IndexOf(car); }
    // From 1; 0 for none.
    int RankOf(CarHandle vehicle) const { return IndexOf(vehicle) + 1; }
    int PlayerPosition() const;

    CarHandle GetLastPositionCar() const { return _list.Last(); }
    /// Absent when no car is in that state.
    CarHandle GetLastPositionCar(RacerState state) const;
    int CarCounter(RacerState state) const;
    bool IsPlayerAtLastPosition(RacerState state) const;
    /// Those that have not been knocked out.
    int CarsLeft() const;

    /// Freezes the order, without telling the cars' listeners.
    void SetCarsFinisedState();
    /// Stops every car.
    void ForceStopTheRace();
    /// Stops those that have not finished.
    void FinishTheRace();
    /// Puts the car behind all that are left.
    void EliminateACar(CarHandle participant);
    void OnACarRunOutOfTime(CarHandle participant) { RanOutOfTime.Raise(participant); }

    Event<bool, float> OnChange;  ///< Whether the player was in the frame's last exchange, and always 1.
    Event<CarHandle> ElimilateAParticipant;
    Event<CarHandle> RanOutOfTime;

private:
    void WriteRanks();

    List<CarHandle> _list;
};

}  // namespace race
