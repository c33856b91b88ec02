#pragma once

#include <memory>

#include "common/layer.h"
#include "engine/scene/component.h"

namespace common {

/// Runs work that any thread hands over, on the main thread in the next frame. Work that is handed over before the
/// component exists waits for it.
class TimeManager : public Component {
public:
    DESCRIBED(TimeManager);

    /// Names a routine whose start has been handed over.
    using Ticket = std::shared_ptr<RoutineHandle>;

    /// The one that was created last.
    static Weak<TimeManager> Instance();

    /// An action that throws ends that frame's drain; the rest run in the next frame.
    static void ExecuteOnMainThread(Action<> action);
    static Ticket StartRoutine(Routine routine);
    static void StopRoutine(Ticket ticket);

    // These two are for the main thread only.
    static RoutineHandle StartRoutineNow(Routine routine);
    static void StopRoutineNow(RoutineHandle routine) { routine.Stop(); }

    // A second queue, which is drained only on request.
    static void AddExecuteOnMainThread(Action<> action);
    static void RunExecuteOnMainThread();

private:
    void WhenCreated() override;
    void EachFrame() override;
};

}  // namespace common
