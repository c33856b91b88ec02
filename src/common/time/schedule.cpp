/*
 * Builds lists of delayed steps and plays them in order as one routine. The chaining methods only
 * append steps; `Run` or `PlayAll` then hands the list to `PlaySteps`, which awaits each step's
 * `Play` in turn. A step waits first and calls `Act` last, and a `BreakSchedule` ends the pass.
 */
#include "common/time/schedule.h"

#include "common/components/updater.h"
#include "engine/core/describe.h"

namespace common {
namespace {

// Taken by value so that the routine owns its list and keeps the steps alive while they play.
// Steps added to the collection later do not join a pass already made, but the steps themselves
// are shared, not copied.
Routine PlaySteps(std::vector<Shared<GamePlaySchedule>> steps) {
    for (const auto& step : steps) {
        co_await step->Play();
        // Checked after `Play`, so the breaking step's own delay and action still happen.
        if (step.As<BreakSchedule>()) co_return;
    }
}

}  // namespace

DESCRIBE(GamePlaySchedule, FIELD(Name), FIELD(Delay), FIELD(Action));
DESCRIBE(BreakSchedule);
DESCRIBE(ScheduleCollection, FIELD(Schedules));

Routine GamePlaySchedule::Play() {
    co_await WaitSeconds(Delay);
    Act();
}

void GamePlaySchedule::Act() {
    // The step's own action goes first; if it throws, the listeners of `Action` are not raised.
    _action();
    Action.Raise();
}

Routine WaitSchedule::Play() {
    co_await WaitSeconds(Delay);
    // The predicate is not asked until the delay is over, so a condition that holds only during
    // the delay is missed.
    co_await WaitUntil(_predicate);
    Act();
}

ScheduleCollection& ScheduleCollection::Chain(float delay, Action<> action) {
    AddSchedule(New<GamePlaySchedule>(delay, std::move(action)));
    return *this;
}

ScheduleCollection& ScheduleCollection::WaitUntil(Handler<bool()> predicate, float delay, Action<> action) {
    AddSchedule(New<WaitSchedule>(std::move(predicate), delay, std::move(action)));
    return *this;
}

ScheduleCollection& ScheduleCollection::Then(bool condition, Action<> satisfyAction, Action<> notSatisfiedAction,
                                             float delay) {
    if (condition) return Chain(delay, std::move(satisfyAction));
    AddSchedule(New<BreakSchedule>(delay, std::move(notSatisfiedAction)));
    return *this;
}

void ScheduleCollection::Run() const {
    Updater::Instance()->StartRoutine(PlayAll());
}

Routine ScheduleCollection::PlayAll() const {
    return PlaySteps(Schedules);
}

Shared<GamePlaySchedule> QuorUtilGP::CreateSchedule(float delay, Action<> action, ScheduleCollection* collection) {
    const auto step = New<GamePlaySchedule>(delay, std::move(action));
    if (collection) collection->AddSchedule(step);
    return step;
}

Routine QuorUtilGP::GetWaitUntil(Handler<bool()> condition, Action<> action) {
    co_await WaitUntil(condition);
    action();
}

}  // namespace common
