#pragma once

#include "engine/animation/ease.h"
#include "engine/animation/tween_value.h"
#include "engine/core/handler.h"
#include "engine/tasks/task.h"

namespace engine {

class Curve;
class TweenTrack;

/// How a tween goes on from one cycle to the next.
enum class Loop {
    Restart,
    Yoyo,         ///< Every second cycle runs backwards.
    Incremental,  ///< Each cycle goes on from where the last one ended. Not for sequences.
};
DESCRIBED_ENUM(Loop);

/// A handle to a running tween or sequence; tweens.h has the functions that start one. It is cheap to copy and may be
/// dropped. It is false when empty and once the tween has ended, and every operation on it then does nothing.
///
///     Tweens::Scale(_panel, 1, 0.4f).From(0).With(Ease::OutBack).OnComplete(Bind(this, &Popup::Unlock));
///
/// A tween first moves in the next tween phase, so nothing completes inside the call that starts it. When the object
/// that it moves is destroyed, it ends without a callback.
class Tween {
public:
    static constexpr int Forever = -1;

    Tween() = default;
    Tween(std::nullptr_t) {}
    explicit Tween(Weak<TweenTrack> track) : _track(track) {}

    // Settings. Make them before the tween first moves, and before it goes into a sequence.

    /// The default is `OutQuad`; for a sequence, a punch and a shake it is `Linear`.
    Tween With(Ease ease, float overshoot = DefaultOvershoot) const;
    /// The curve runs from time 0 to 1.
    Tween With(const Curve& easing) const;
    Tween After(float delaySeconds) const;
    /// Plays `cycles` times in all, or `Forever`.
    Tween Repeat(int cycles, Loop kind = Loop::Restart) const;
    /// Runs on real time, so that a pause does not hold it.
    Tween Unscaled(bool isUnscaled = true) const;
    /// Jumps to `start` now. Without this, the start is read when the delay is over.
    Tween From(TweenValue start) const;
    /// Jumps to the given end now, and runs to where the value was.
    Tween Reversed() const;
    /// The given end is an offset from the start.
    Tween Relative() const;
    /// Ends when `owner` is destroyed, and answers to `Tweens::Kill(owner)`.
    Tween OwnedBy(Weak<Tracked> owner) const;
    /// Stays alive at its end, to be restarted or rewound, until it is killed.
    Tween Reusable() const;

    // Callbacks. Setting one again replaces it.

    /// When the delay is over, just before the start is read.
    Tween OnStart(Action<> callback) const;
    Tween OnUpdate(Action<> callback) const;
    /// At the end of every cycle.
    Tween OnLoop(Action<> callback) const;
    Tween OnComplete(Action<> callback) const;
    /// When it is killed, and also after `OnComplete` at the normal end.
    Tween OnKill(Action<> callback) const;

    // For a handle from `Tweens::Sequence()`. A step belongs to its sequence from then on: only that can pause,
    // complete or kill it. An empty step is left out.

    /// Adds a step that starts when all before it have ended.
    Tween Append(Tween step) const;
    /// Adds a step that starts together with the one appended last.
    Tween Join(Tween step) const;
    Tween Insert(float atSeconds, Tween step) const;
    /// Appends an interval.
    Tween Wait(float seconds) const;
    /// Appends a call.
    Tween Call(Action<> callback) const;
    Tween CallAt(float seconds, Action<> callback) const;

    // Control.

    Tween Pause() const;
    Tween Resume() const;
    /// Goes back to the start and pauses.
    Tween Rewind() const;
    /// Goes back to the start and plays.
    Tween Restart() const;
    /// Jumps to the end. `OnComplete` runs, also that of each step, but not the calls placed in a sequence, nor
    /// `OnStart`. An endless tween has no end, and goes on.
    void Complete() const;
    /// Jumps to the end through every callback on the way.
    void CompleteWithCalls() const;
    /// Stops where it is.
    void Kill() const;

    explicit operator bool() const { return static_cast<bool>(_track); }
    bool operator==(const Tween& other) const { return _track == other._track; }
    /// Alive, not paused and not at its end.
    bool IsPlaying() const;
    /// Only a reusable tween is ever seen at its end.
    bool IsAtEnd() const;
    /// Seconds of all cycles, without the delay.
    float Duration() const;
    float Elapsed() const;

    /// Finishes when the tween has completed or ended in any other way. Tasks and routines can await the tween itself.
    Task<> AsTask() const;
    Task<>::Awaiter operator co_await() const { return Task<>::Awaiter(AsTask()); }

private:
    template <class Change>
    Tween Edit(Change change) const;
    template <class Operation>
    Tween Control(Operation operation) const;

    Weak<TweenTrack> _track;
};

}  // namespace engine
