#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/animation/tween.h"
#include "engine/math/curve.h"

// What stands behind a `Tween` handle. Only this folder includes it.

namespace engine {

/// How a track comes to a new time, which decides the callbacks that it runs.
enum class TrackMove {
    Play,    ///< All of them.
    Skip,    ///< Those of its end and its updates.
    Rewind,  ///< None.
};

/// A stretch of time with a delay, cycles and callbacks. By itself it moves nothing: it is a wait, or a call.
class TweenTrack : public Tracked {
public:
    explicit TweenTrack(float seconds) : CycleSeconds(seconds > 0 ? seconds : 0) {}

    /// Goes to `time`, counted from the start of the delay; a negative time lies before everything. The caller keeps
    /// the track's memory alive, because any callback may kill it.
    void MoveTo(double time, TrackMove move);
    /// Goes to the end, if there is one.
    void Finish(TrackMove move);
    /// Ends the track for good, and runs its kill callbacks unless its object is gone.
    void Kill();

    double Time() const { return _time; }
    /// With the delay and every cycle; infinite for an endless track.
    double EndTime() const;
    bool IsAtEnd() const { return _isAtEnd; }
    bool IsOrphaned() const;
    /// Whether it can stand still, because it is endless and its object hidden. A track with an end goes on, as
    /// somebody may wait for that.
    bool Rests() const;

    double CycleSeconds = 0;
    double Delay = 0;
    int Cycles = 1;
    Loop LoopKind = Loop::Restart;
    Ease Easing = Ease::OutQuad;
    float Overshoot = DefaultOvershoot;
    std::optional<Curve> EasingCurve;

    Identity Target;  ///< The object that it changes.
    Identity Owner;
    bool IsUnscaled = false;
    bool IsPaused = false;
    bool IsReusable = false;
    bool IsNested = false;
    bool IsCall = false;  ///< A call placed in a sequence, which a skip leaves out.

    Action<> OnStart;
    Action<> OnUpdate;
    Action<> OnLoop;
    Action<> OnComplete;
    Action<> OnKill;
    std::optional<TaskCompletion<>> Awaited;

protected:
    /// Runs once, when the delay is first over.
    virtual void Begin() {}
    /// Shows the fraction `position` of a cycle; a negative one is the state before the start.
    virtual void Show(double /*position*/, int /*cycle*/, TrackMove) {}
    virtual void WhenKilled() {}

    /// The easing at a position.
    float ProgressAt(double position) const;

private:
    void Advance(double elapsed, bool isAtEnd, TrackMove move);
    void Reset();
    void ShowCycle(double fraction, TrackMove move);
    void Notify(const Action<>& callback) const;
    void ReleaseWaiters();

    double _time = 0;
    int _cycle = 0;
    bool _hasBegun = false;
    bool _isUnderWay = false;
    bool _isAtEnd = false;
};

/// Moves one value from where it is when the track begins.
class ValueTrack : public TweenTrack {
public:
    ValueTrack(TweenProperty property, TweenValue end, float seconds);

    void StartFrom(TweenValue start);
    void Reverse();

    bool IsRelative = false;

protected:
    void Begin() override;
    void Show(double position, int cycle, TrackMove move) override;
    virtual TweenValue ValueAt(double progress) const;

    TweenProperty _property;
    TweenValue _start;
    TweenValue _end;

private:
    bool _isStartFixed = false;
};

/// Plays other tracks, each from its own time.
class SequenceTrack : public TweenTrack {
public:
    SequenceTrack();

    void Insert(double start, std::shared_ptr<TweenTrack> step);

    double LatestStart = 0;  ///< Of the step that was appended last.

private:
    struct Step {
        double Start;
        std::shared_ptr<TweenTrack> Track;
    };

    void Show(double position, int cycle, TrackMove move) override;
    void WhenKilled() override;
    bool HasLostItsObjects() const;

    std::vector<Step> _steps;  ///< By start.
    double _shownTime = -1;
};

/// Hands a new track to the frame loop.
Tween StartTrack(std::shared_ptr<TweenTrack> track);

}  // namespace engine
