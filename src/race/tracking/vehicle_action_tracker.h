#pragma once

#include <string_view>
#include <vector>

#include "common/collections/set_order.h"
#include "data/records/race/achievement.h"
#include "engine/core/dictionary.h"
#include "engine/scene/component.h"
#include "race/loop/game_core.h"
#include "race/tracking/item_recorders.h"

namespace race {

class Drift;

/// Keeps a car's race time and a table of what it has done, from which the results make its achievements. One tracker
/// serves one race.
class VehicleActionTracker : public Component, public ICore {
public:
    DESCRIBED(VehicleActionTracker);

    using CarHandle = Weak<BaseCarController>;

    /// Seconds since the start; it stands still from the finish on.
    float CurentRaceTime() const { return _raceTime; }
    void SetRaceTime(float time) { _raceTime = time; }
    /// Ends the race of a car that an elimination race has shut out, at once. The car itself may take a while to stop.
    void KnockOut();
    /// How much of the whole race lies behind the car, from 0 to 100.
    int PlayerPathCompletedPercents() const;

    /// Adds `value` to the action's units. The ids are in "vehicle_action.h".
    void RecordAction(std::string_view actionId, float value);
    /// Replaces the achievement for a place, which counts from 1.
    void AddPlaceAchievement(int place);
    List<Shared<AchivementResult>> AchivementResultsClone() const;

    /// The first recorder of that class; absent until the car has been switched on.
    template <class Recorder>
    Shared<Recorder> TryGetRecorder() const {
        for (const auto& recorder : _recorders) {
            if (const auto found = recorder.template As<Recorder>()) return found;
        }
        return nullptr;
    }

    // Each adds the listener to the event of every recorder.
    void RegisterRecordAchievements(const Action<Ability::Identity, std::string_view>& listener);
    void RegisterRecord(const Action<Ability::Identity, int>& listener);
    void RegisterRecordKill(const Action<Ability::Identity, CarHandle, CarHandle, int>& listener);

    void TickUpdate(float dt) override;

    Dictionary<String, Shared<AchivementResult>> AchivementResults;  ///< The match server may replace it.
    Dictionary<Ability::Identity, int> UseItemSuccessCount;
    List<int> CheckPointIndexReached = List<int>::New();
    SetOrder<float> FinishRaceTime;  ///< The match server's word has a higher priority than the car's own.
    bool RaceEnded = false;
    bool IsKnockedOut = false;
    Action<std::string_view, float> OnRecordAction;  ///< For the relay of an online race.

private:
    void WhenCreated() override;
    void WhenEnabled() override { GameCore::Add(this); }
    void WhenDisabled() override { GameCore::Remove(this); }

    void CreateRecorders();
    void ListenToCar();
    void StartRaceHandler();
    void VehicleEndRaceHandler();
    void TrackDrift();
    void RecordCollision();

    CarHandle _thisCar;
    Weak<Drift> _drift;

    std::vector<Shared<ItemRecorderBase>> _recorders;
    float _raceTime = 0;
    bool _isRacing = false;
    float _distanceStartDrift = 0;
    bool _driftState = false;
};

}  // namespace race
