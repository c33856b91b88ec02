/*
 * Describes waits and decides when each is due. The free functions just fill in a Wait; once
 * awaited, its awaiter notes the frame and deadline and joins the list of its resume point.
 * ResumeDue tests the waiters of one point, and await_resume then throws or tells whether the wait
 * was met in time.
 */
#include "engine/tasks/wait.h"

#include <array>

#include "engine/core/frame_time.h"
#include "engine/core/global.h"

namespace engine {
namespace {

/// Sixty frames of a sixtieth of a second must count as a second, however their sum is rounded.
constexpr double ClockTolerance = 1e-6;

struct FrameWaits {
    WaitList& At(ResumePoint point) { return Lists.at(static_cast<std::size_t>(point)); }

    std::array<WaitList, 3> Lists;
};

}  // namespace

Wait Wait::OrAfter(float seconds) const {
    auto wait = *this;
    wait.Seconds = seconds;
    return wait;
}

Wait Wait::OrAfterReal(float seconds) const {
    auto wait = OrAfter(seconds);
    wait.IsRealTime = true;
    return wait;
}

bool Wait::Awaiter::await_resume() const {
    if (_error) std::rethrow_exception(_error);
    // Checked however the wait came due, so a token cancelled in the very frame of the deadline
    // still throws.
    _wait.Token.ThrowIfCancelled();
    return !_timedOut;
}

void Wait::Awaiter::ResumeDue(ResumePoint point) {
    Global<FrameWaits>().At(point).ResumeWhere<Awaiter>([](Awaiter& waiter) { return waiter.IsDue(); });
}

void Wait::Awaiter::Begin() {
    _firstFrame = Time::FrameCount();
    if (_wait.Seconds) _deadline = Clock() + *_wait.Seconds - ClockTolerance;
    Global<FrameWaits>().At(_wait.Point).Add(*this);
}

bool Wait::Awaiter::IsDue() {
    const int framesWaited = Time::FrameCount() - _firstFrame;
    // Cancellation alone does not end a wait in the frame it began, though a wait of 0 frames may
    // still come due below.
    if (_wait.Token.IsCancelled() && framesWaited > 0) return true;
    // The frame count is a minimum that holds back condition and deadline too: 2 frames begun in
    // frame 10 are over in frame 12.
    if (framesWaited < _wait.Frames) return false;
    if (!_wait.Condition) return !_wait.Seconds || Clock() >= _deadline;

    try {
        if (!*_wait.Condition) throw CancelledError();
        if ((*_wait.Condition)()) return true;
    } catch (...) {
        // Kept for await_resume, so that it is thrown in the waiting coroutine and not in the loop
        // that tests the waiters.
        _error = std::current_exception();
        return true;
    }
    // The condition was tried first, so one that comes true in the deadline's frame counts as met.
    _timedOut = _wait.Seconds && Clock() >= _deadline;
    return _timedOut;
}

double Wait::Awaiter::Clock() const {
    return _wait.IsRealTime ? Time::PreciseUnscaledNow() : Time::PreciseNow();
}

Wait NextFrame(CancellationToken token) {
    return {.Token = std::move(token)};
}

Wait WaitFrames(int frames, CancellationToken token) {
    return {.Frames = frames, .Token = std::move(token)};
}

Wait EndOfFrame(CancellationToken token) {
    return {.Point = ResumePoint::EndOfFrame, .Frames = 0, .Token = std::move(token)};
}

Wait NextPhysicsStep(CancellationToken token) {
    return {.Point = ResumePoint::AfterPhysicsStep, .Frames = 0, .Token = std::move(token)};
}

Wait WaitSeconds(float seconds, CancellationToken token) {
    // Without a condition the seconds are the wait itself, not a time-out, and awaiting it yields
    // true.
    return NextFrame(std::move(token)).OrAfter(seconds);
}

Wait WaitRealSeconds(float seconds, CancellationToken token) {
    return NextFrame(std::move(token)).OrAfterReal(seconds);
}

Wait WaitUntil(Handler<bool()> condition, CancellationToken token) {
    return {.Condition = std::move(condition), .Token = std::move(token)};
}

Wait WaitFor(RoutineHandle routine) {
    return routine ? WaitUntil([routine] { return !routine; }) : WaitFrames(0);
}

Task<> AsTask(Wait wait) {
    co_await wait;
}

}  // namespace engine
