#pragma once

#include "engine/core/list.h"
#include "engine/scene/transform.h"
#include "race/layer.h"

namespace race {

class BaseCarController;

/// The race's cars, the leader first; empty until they have been built.
List<Weak<BaseCarController>> CarsByPlace();

/// Follows the laps of a race for one hazard: how far the leader has got, and when the last car has left it behind.
class LapWatch : public Tracked {
public:
    struct Rules {
        float Nearest;  ///< The last car has passed when the hazard is between these distances behind it.
        float Furthest;
        Handler<int()> LastLap;             ///< That only counts from this lap on.
        Handler<Weak<Transform>()> Hazard;  ///< One that has gone counts as passed.
        Action<> OnPassed;
        Action<int> OnLap;  ///< At each car's lap change, with the highest lap so far.
        Action<> OnCarsReady;
    };

    /// Waits for the race's cars, and then listens to them until `Stop`.
    void Start(Weak<Component> host, Rules rules);
    void Stop();

    int MaxLapActive() const { return _maxLapActive; }

private:
    Routine Listen();
    void SetLapActive(int carLap);
    Routine CheckLastCarPassed();
    bool HasLastCarPassed() const;

    Weak<Component> _host;
    Rules _rules{};
    List<Weak<BaseCarController>> _vehicleListRank;
    RoutineHandle _routine;
    int _maxLapActive = 0;
    bool _isStartHide = false;
};

}  // namespace race
