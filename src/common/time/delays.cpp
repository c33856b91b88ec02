/*
 * Runs actions after a time, a number of frames or a condition, in two layers. The functions that
 * take a host start a routine on it, while the coroutines below them do the waiting and can also
 * be joined with `Then`. The coroutines take their arguments by value, because references could
 * dangle once the caller has returned and the routine is still suspended.
 */
#include "common/time/delays.h"

#include "common/time/time_system.h"
#include "engine/core/frame_time.h"
#include "engine/math/scalar.h"

namespace common::Helper {

RoutineHandle Delay(Weak<Component> host, float delayTime, Action<> action) {
    if (!Precondition(host, action)) return {};
    return host->StartRoutine(DelayCall(delayTime, std::move(action)));
}

RoutineHandle UnscaledDelay(Weak<Component> host, float unscaledDelayTime, Action<> action, bool affectedByPause) {
    if (!Precondition(host, action)) return {};
    return host->StartRoutine(UnscaleDelayCall(unscaledDelayTime, std::move(action), affectedByPause));
}

RoutineHandle DelayFrame(Weak<Component> host, int delayFrame, Action<> action) {
    if (!Precondition(host, action)) return {};
    return host->StartRoutine(DelayFrameCall(delayFrame, std::move(action)));
}

RoutineHandle WaitUntil(Weak<Component> host, Handler<bool()> precondition, Action<> action, Action<> timeOutHandler,
                        float timeout) {
    // `Precondition` is not asked here or in `To`, so the caller has to make sure of the host and
    // the actions.
    return host->StartRoutine(
        IEWaitUntil(std::move(precondition), std::move(action), std::move(timeOutHandler), timeout));
}

RoutineHandle To(Weak<Component> host, float from, Action<float> valueChange, float to, float duration,
                 bool unscaledTime, std::optional<Curve> curve) {
    return host->StartRoutine(IETo(from, std::move(valueChange), to, duration, unscaledTime, std::move(curve)));
}

RoutineHandle Attach(Routine routine, Weak<Component> host) {
    // An empty routine, such as the timed `Then` gives when it has no action, starts nothing and
    // yields an empty handle.
    return routine && host->IsActiveAndEnabled() ? host->StartRoutine(std::move(routine)) : RoutineHandle();
}

Routine DelayCall(float delayTime, Action<> action) {
    co_await WaitSeconds(delayTime);
    action();
}

Routine UnscaleDelayCall(float unscaledDelayTime, Action<> action, bool affectedByPause) {
    // The frame is awaited before its time is added, so a delay of 0.05 at 0.02 a frame ends after
    // the third frame, at 0.06. A paused frame adds nothing when `affectedByPause` is set, but the
    // routine still wakes for it.
    for (float timer = 0; timer < unscaledDelayTime;) {
        co_await NextFrame();
        if (!affectedByPause || !TimeSystem::IsPause()) timer += Time::UnscaledDelta();
    }
    action();
}

Routine DelayFrameCall(int delayFrame, Action<> action) {
    co_await WaitFrames(delayFrame);
    action();
}

Routine IEWaitUntil(Handler<bool()> precondition, Action<> action, Action<> timeOutHandler, float timeout) {
    // The condition is asked once more after the wait to tell success from a time-out, so it
    // should have no side effects. If it holds by then, `action` runs even when the time was up.
    co_await engine::WaitUntil(precondition).OrAfter(timeout);
    (precondition() ? action : timeOutHandler)();
}

Routine IETo(float from, Action<float> valueChange, float to, float duration, bool unscaledTime,
             std::optional<Curve> curve) {
    // Time is added before the first report, so that report is already one frame past `from`. With
    // a duration of 0.5 and frames of 0.2, `t` is 0.4, 0.8 and 1.2. A duration of zero skips the
    // loop, and with it the division.
    for (float elapsed = 0; elapsed < duration;) {
        elapsed += unscaledTime ? Time::UnscaledDelta() : Time::Delta();
        const float t = elapsed / duration;
        valueChange(Math::Lerp(from, to, curve ? curve->Evaluate(t) : t));
        co_await NextFrame();
    }
    // The last `t` seldom hits 1 exactly, and a curve need not end at 1, so the target is reported
    // by itself.
    valueChange(to);
}

Routine MakeIEnumerator(Action<> action) {
    return DelayFrameCall(1, std::move(action));
}

Routine Then(Routine previous, Routine next) {
    co_await previous;
    co_await next;
}

Routine Then(Routine previous, Action<> action) {
    // The literal 0 is an int and picks the overload in frames; 0.0f would pick the one in
    // seconds, which drops `previous` when the action is empty.
    return Then(std::move(previous), 0, std::move(action));
}

Routine Then(Routine previous, int delayFrames, Action<> action) {
    return Then(std::move(previous), DelayFrameCall(delayFrames, std::move(action)));
}

Routine Then(Routine previous, float delayTime, Action<> action) {
    return action ? Then(std::move(previous), DelayCall(delayTime, std::move(action))) : Routine();
}

}  // namespace common::Helper
