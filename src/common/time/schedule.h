#pragma once

#include <string>
#include <vector>

#include "common/layer.h"
#include "engine/scene/component.h"

namespace common {

/// One step of a schedule: a wait, then an action.
class GamePlaySchedule {
public:
    DESCRIBED(GamePlaySchedule);

    GamePlaySchedule() = default;
    GamePlaySchedule(float delay, engine::Action<> action) : Delay(delay), _action(std::move(action)) {}
    virtual ~GamePlaySchedule() = default;

    /// The step must outlive the routine.
    virtual Routine Play();

    std::string Name;
    float Delay = 0;  ///< Scaled seconds. Zero still costs a frame.
    Event<> Action;   ///< For content.

protected:
    void Act();

private:
    engine::Action<> _action;  ///< Not a listener of `Action`, because its failure must end the schedule.
};

/// After its delay it also waits for a condition.
class WaitSchedule : public GamePlaySchedule {
public:
    WaitSchedule(Handler<bool()> predicate, float delay, engine::Action<> action)
        : GamePlaySchedule(delay, std::move(action)), _predicate(std::move(predicate)) {}

    Routine Play() override;

private:
    Handler<bool()> _predicate;
};

/// Ends the schedule once it has played.
class BreakSchedule : public GamePlaySchedule {
public:
    DESCRIBED(BreakSchedule);

    using GamePlaySchedule::GamePlaySchedule;
};

/// Steps that play one after another: `ScheduleCollection().Chain(0.5f, Bind(this, &X::Open)).Run()`. A pass has its
/// own copy of the list and outlives whoever built it, so actions that use an object belong in a `Bind`.
class ScheduleCollection {
public:
    DESCRIBED(ScheduleCollection);

    ScheduleCollection& Chain(float delay, Action<> action);
    ScheduleCollection& Chain(Action<> action, float delay = 0) { return Chain(delay, std::move(action)); }
    ScheduleCollection& WaitUntil(Handler<bool()> predicate, float delay = 0, Action<> action = {});
    /// Chooses now, not when the step is reached. A false condition ends the schedule after its action.
    ScheduleCollection& Then(bool condition, Action<> satisfyAction, Action<> notSatisfiedAction = {}, float delay = 0);

    void AddSchedule(Shared<GamePlaySchedule> step) { Schedules.push_back(std::move(step)); }
    void AddMany(const std::vector<Shared<GamePlaySchedule>>& steps) {
        Schedules.insert(Schedules.end(), steps.begin(), steps.end());
    }

    /// Starts a pass on `Updater`, which ends with the scene.
    void Run() const;
    /// A pass for a host of one's own. A step that throws ends it.
    Routine PlayAll() const;

    std::vector<Shared<GamePlaySchedule>> Schedules;
};

namespace QuorUtilGP {

/// Also adds the step to the collection, when one is given.
Shared<GamePlaySchedule> CreateSchedule(float delay, Action<> action, ScheduleCollection* collection = nullptr);
inline ScheduleCollection CreateScheduleCollection() {
    return {};
}

inline RoutineHandle Run(Weak<Component> host, Routine routine) {
    return host->StartRoutine(std::move(routine));
}
Routine GetWaitUntil(Handler<bool()> condition, Action<> action);

}  // namespace QuorUtilGP
}  // namespace common
