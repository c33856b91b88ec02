#pragma once

#include <limits>
#include <optional>

#include "common/layer.h"
#include "engine/math/curve.h"
#include "engine/scene/component.h"

/// Running something later, as a routine of a host component. It dies with the host's object, so the action may
/// capture the host's `this`.
namespace common::Helper {

constexpr float NoTimeout = std::numeric_limits<float>::max();

/// Whether the host is there, active and enabled, and there is something to call.
template <class... Args>
bool Precondition(Weak<Component> host, const Action<Args...>& action) {
    return host && host->IsActiveAndEnabled() && action;
}

// These three start nothing unless `Precondition` holds.

/// Scaled seconds. Zero still costs a frame.
RoutineHandle Delay(Weak<Component> host, float delayTime, Action<> action);
/// Real seconds, which may stand still while the game is paused. Zero runs the action inside the call.
RoutineHandle UnscaledDelay(Weak<Component> host, float unscaledDelayTime, Action<> action,
                            bool affectedByPause = false);
/// Zero runs the action inside the call.
RoutineHandle DelayFrame(Weak<Component> host, int delayFrame, Action<> action);

/// Asks once a frame. The time-out is in scaled seconds.
RoutineHandle WaitUntil(Weak<Component> host, Handler<bool()> precondition, Action<> action,
                        Action<> timeOutHandler = {}, float timeout = NoTimeout);

/// Reports the value on its way from `from` to `to`: inside the call, then once a frame, and at the end `to` once more.
RoutineHandle To(Weak<Component> host, float from, Action<float> valueChange, float to, float duration,
                 bool unscaledTime = false, std::optional<Curve> curve = {});

/// Starts the routine if the host is active and enabled.
RoutineHandle Attach(Routine routine, Weak<Component> host);

// The routines themselves, to await or to chain.

Routine DelayCall(float delayTime, Action<> action);
Routine UnscaleDelayCall(float unscaledDelayTime, Action<> action, bool affectedByPause);
Routine DelayFrameCall(int delayFrame, Action<> action);
Routine IEWaitUntil(Handler<bool()> precondition, Action<> action, Action<> timeOutHandler = {},
                    float timeout = NoTimeout);
Routine IETo(float from, Action<float> valueChange, float to, float duration, bool unscaledTime = false,
             std::optional<Curve> curve = {});
/// The action, a frame later.
Routine MakeIEnumerator(Action<> action);

Routine Then(Routine previous, Routine next);
Routine Then(Routine previous, Action<> action);
Routine Then(Routine previous, int delayFrames, Action<> action);
/// Without an action the result is empty, and `previous` does not run either.
Routine Then(Routine previous, float delayTime, Action<> action);

}  // namespace common::Helper
