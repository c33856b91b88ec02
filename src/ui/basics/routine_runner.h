#pragma once

#include "common/components/singleton.h"
#include "ui/layer.h"

namespace ui {

/// Runs routines for code that has no component of its own.
class RoutineRunner : public MonoSingleton<RoutineRunner> {
public:
    DESCRIBED(RoutineRunner);

    /// Throws `MissingError` when the scene has no runner.
    static RoutineHandle Start(Routine routine) { return Instance()->StartRoutine(std::move(routine)); }
    static void Stop(RoutineHandle handle) { handle.Stop(); }
};

}  // namespace ui
