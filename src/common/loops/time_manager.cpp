/*
 * Holds two queues that any thread may fill: `EachFrame` drains one, `RunExecuteOnMainThread` the
 * other. Starting and stopping a routine go through the first queue as ordinary actions, so they
 * happen in the order they were handed over.
 */
#include "common/loops/time_manager.h"

#include <deque>
#include <mutex>
#include <thread>

#include "engine/core/describe.h"
#include "engine/core/global.h"

namespace common {
namespace {

class LockedActions {
public:
    void Add(Action<> action) {
        const std::lock_guard lock(_mutex);
        _actions.push_back(std::move(action));
    }

    /// Holds the lock throughout, so that other threads cannot keep the drain going.
    void Drain() {
        const std::lock_guard lock(_mutex);
        while (!_actions.empty()) {
            // Taken off the queue before it runs, so an action that throws is not run again by the
            // next drain.
            const auto action = std::move(_actions.front());
            _actions.pop_front();
            action();
        }
    }

    void Clear() {
        const std::lock_guard lock(_mutex);
        _actions.clear();
    }

private:
    // Recursive, because an action may hand over another while `Drain` holds the lock on the same
    // thread. The new one runs in the same drain.
    std::recursive_mutex _mutex;
    std::deque<Action<>> _actions;
};

// Other threads may not touch a `Global`, so the queues are static, and a `Global` empties them when the engine ends.
LockedActions everyFrameActions;
LockedActions deferredActions;
const auto dispatcherThread = std::this_thread::get_id();

struct DispatcherRun {
    ~DispatcherRun() {
        everyFrameActions.Clear();
        deferredActions.Clear();
    }

    Weak<TimeManager> Instance;
};

void HandOver(LockedActions& queue, Action<> action) {
    // Called only so that `DispatcherRun` exists, as its destructor empties the queues. Other
    // threads skip it.
    if (std::this_thread::get_id() == dispatcherThread) Global<DispatcherRun>();
    queue.Add(std::move(action));
}

}  // namespace

DESCRIBE(TimeManager);

Weak<TimeManager> TimeManager::Instance() {
    return Global<DispatcherRun>().Instance;
}

void TimeManager::ExecuteOnMainThread(Action<> action) {
    HandOver(everyFrameActions, std::move(action));
}

TimeManager::Ticket TimeManager::StartRoutine(Routine routine) {
    // The handle is filled in when the queued action runs. A stop handed over later comes behind
    // it in the queue, so it finds the started routine.
    auto ticket = std::make_shared<RoutineHandle>();
    ExecuteOnMainThread(
        [ticket, routine = std::move(routine)]() mutable { *ticket = StartRoutineNow(std::move(routine)); });
    return ticket;
}

void TimeManager::StopRoutine(Ticket ticket) {
    if (ticket) ExecuteOnMainThread([ticket] { ticket->Stop(); });
}

RoutineHandle TimeManager::StartRoutineNow(Routine routine) {
    // The qualified name picks the component's own method; the static one here would only queue
    // the routine again. `Instance` must exist by now.
    return Instance()->Component::StartRoutine(std::move(routine));
}

void TimeManager::AddExecuteOnMainThread(Action<> action) {
    HandOver(deferredActions, std::move(action));
}

void TimeManager::RunExecuteOnMainThread() {
    deferredActions.Drain();
}

void TimeManager::WhenCreated() {
    Global<DispatcherRun>().Instance = this;
}

void TimeManager::EachFrame() {
    everyFrameActions.Drain();
}

}  // namespace common
