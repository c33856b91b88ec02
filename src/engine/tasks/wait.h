#pragma once

#include <exception>
#include <optional>

#include "engine/core/handler.h"
#include "engine/tasks/cancellation.h"
#include "engine/tasks/routine.h"
#include "engine/tasks/task.h"

namespace engine {

/// The places in a frame at which waiting tasks and routines go on.
enum class ResumePoint { AfterFrameCallbacks, AfterPhysicsStep, EndOfFrame };

/// Something for a task or a routine to `co_await`; the functions below make one. A cancelled wait throws
/// `CancelledError` when it is next looked at, which is once a frame.
struct Wait {
    class Awaiter;
    Awaiter operator co_await() const;

    /// Makes a `WaitUntil` give up after so many scaled seconds. The `co_await` then gives false.
    Wait OrAfter(float seconds) const;
    Wait OrAfterReal(float seconds) const;

    ResumePoint Point = ResumePoint::AfterFrameCallbacks;
    int Frames = 1;
    std::optional<float> Seconds;
    bool IsRealTime = false;
    std::optional<Handler<bool()>> Condition;
    CancellationToken Token;
};

class Wait::Awaiter : public Waiter {
public:
    explicit Awaiter(Wait wait) : _wait(std::move(wait)) {}

    bool await_ready() const { return _wait.Point == ResumePoint::AfterFrameCallbacks && _wait.Frames <= 0; }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> coroutine) {
        Hold(coroutine);
        Begin();
    }
    bool await_resume() const;

    /// For the engine: lets those go on whose time has come.
    static void ResumeDue(ResumePoint point);

private:
    void Begin();
    bool IsDue();
    double Clock() const;

    Wait _wait;
    int _firstFrame = 0;
    double _deadline = 0;
    bool _timedOut = false;
    std::exception_ptr _error;
};

inline Wait::Awaiter Wait::operator co_await() const {
    return Awaiter(*this);
}

[[nodiscard]] Wait NextFrame(CancellationToken token = {});
/// No frames is no wait at all.
[[nodiscard]] Wait WaitFrames(int frames, CancellationToken token = {});
/// After this frame has been drawn.
[[nodiscard]] Wait EndOfFrame(CancellationToken token = {});
[[nodiscard]] Wait NextPhysicsStep(CancellationToken token = {});
/// Scaled seconds. Zero still costs a frame.
[[nodiscard]] Wait WaitSeconds(float seconds, CancellationToken token = {});
[[nodiscard]] Wait WaitRealSeconds(float seconds, CancellationToken token = {});
/// Asks once a frame, from the next frame on. What the condition throws comes out of the `co_await`, and a bound
/// condition whose object is destroyed cancels the wait.
[[nodiscard]] Wait WaitUntil(Handler<bool()> condition, CancellationToken token = {});
/// Until a routine that runs on its own has ended.
[[nodiscard]] Wait WaitFor(RoutineHandle routine);

/// A wait as a task, for `WhenAll` and `WhenAny`.
Task<> AsTask(Wait wait);

}  // namespace engine
