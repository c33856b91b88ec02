/*
 * Moves tracks along their own time, which includes the delay. `MoveTo` either resets the track or
 * has `Advance` work out the cycle and the fraction of it; `Show` then writes a value, or passes
 * the time on to the steps of a sequence. Callbacks run in the middle of this and may kill or move
 * the same track, so the state is checked again after them. A track whose target or owner is gone
 * is killed without its callback.
 */
#include "engine/animation/tween_track.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "engine/core/log.h"
#include "engine/scene/hidden.h"

namespace engine {

namespace {

/// Sums of frame times and of step lengths round differently; an end that is this near counts as reached.
constexpr double TrackTolerance = 1e-6;
// A negative position means not yet started. Values treat it as 0, while a sequence resets even
// the steps that start at 0.
constexpr double BeforeStart = -1;
/// After a long hitch, a very short loop does not play every cycle that it missed.
constexpr int MaxCyclesAtOnce = 64;

}  // namespace

double TweenTrack::EndTime() const {
    return Cycles < 0 ? std::numeric_limits<double>::infinity() : Delay + CycleSeconds * Cycles;
}

bool TweenTrack::IsOrphaned() const {
    // An identity that was never set does not count as gone.
    const auto isGone = [](Identity object) { return !object.IsNone() && !object.IsAlive(); };
    return isGone(Target) || isGone(Owner);
}

bool TweenTrack::Rests() const {
    return Cycles < 0 && (IsHidden(Target) || IsHidden(Owner));
}

void TweenTrack::MoveTo(double time, TrackMove move) {
    if (IsOrphaned()) Kill();
    if (!IsAlive()) return;

    const bool isAtEnd = time >= EndTime() - TrackTolerance;
    // Moving on past the end must not complete the track a second time.
    if (isAtEnd && _isAtEnd) return;

    _time = std::clamp(time, 0.0, EndTime());
    const bool succeeded = Guarded("Tween", [&] {
        // Tests the time as given, since `_time` is clamped and would hide a time before the start
        // when there is no delay.
        if (time < Delay - TrackTolerance) return Reset();
        Advance(std::max(_time - Delay, 0.0), isAtEnd, move);
    });
    if (!succeeded) Kill();
}

void TweenTrack::Finish(TrackMove move) {
    if (Cycles >= 0) MoveTo(EndTime(), move);
}

void TweenTrack::Reset() {
    _cycle = 0;
    _isAtEnd = false;
    // A track still in its delay has not read its start, so it has nothing to write back.
    // `_hasBegun` stays set, so a later run uses the same start value.
    if (std::exchange(_isUnderWay, false)) Show(BeforeStart, 0, TrackMove::Rewind);
}

void TweenTrack::Advance(double elapsed, bool isAtEnd, TrackMove move) {
    // A callback that kills, rewinds or completes this track has the last word.
    const double time = _time;
    const auto isOvertaken = [&] {
        if (IsOrphaned()) Kill();
        return !IsAlive() || !_isUnderWay || _time != time || _isAtEnd;
    };

    // Must come before the first callback, as `isOvertaken` takes a set flag to mean that a
    // callback completed the track.
    _isAtEnd = false;
    if (!std::exchange(_isUnderWay, true) && move == TrackMove::Play) Notify(OnStart);
    if (isOvertaken()) return;
    if (!std::exchange(_hasBegun, true)) Begin();

    // With cycles of 1 second, 2.5 seconds give cycle 2 at a fraction of 0.5. At the end of three
    // cycles, this gives cycle 2 at 1, not a fourth cycle at 0. A cycle without length counts as
    // complete at once.
    const double cycles = isAtEnd ? Cycles : CycleSeconds > 0 ? elapsed / CycleSeconds : 1;
    const int cycle = isAtEnd ? Cycles - 1 : CycleSeconds > 0 ? static_cast<int>(std::min(cycles, 1e9)) : 0;
    // Also brings the counter down when time has moved back. A jump from cycle 0 to 100 starts at
    // 36 and plays 64.
    _cycle = std::clamp(_cycle, cycle - MaxCyclesAtOnce, cycle);
    while (_cycle < cycle) {
        // Shows the end of each cycle passed, so that the calls and steps of a sequence are not
        // lost in a long frame.
        ShowCycle(1, move);
        if (move == TrackMove::Play) Notify(OnLoop);
        if (isOvertaken()) return;

        ++_cycle;
        if (LoopKind == Loop::Restart) Show(BeforeStart, _cycle, TrackMove::Rewind);
    }
    ShowCycle(std::min(cycles - cycle, 1.0), move);
    if (move != TrackMove::Rewind) Notify(OnUpdate);
    if (isOvertaken() || !isAtEnd) return;

    _isAtEnd = true;
    if (move == TrackMove::Play) Notify(OnLoop);
    // The `OnComplete` of a placed call is the call itself, which a skip leaves out.
    if (move == TrackMove::Play || (move == TrackMove::Skip && !IsCall)) Notify(OnComplete);
    // `OnComplete` may have restarted the track, which then has to live on. A step also stays, as
    // its sequence may play it again.
    if (_isAtEnd && !IsNested && !IsReusable) Kill();
    ReleaseWaiters();
}

void TweenTrack::ShowCycle(double fraction, TrackMove move) {
    const bool isReturning = LoopKind == Loop::Yoyo && _cycle % 2 == 1;
    Show(isReturning ? 1 - fraction : fraction, _cycle, move);
}

void TweenTrack::Kill() {
    if (!IsAlive()) return;

    // Ending the identity first makes a `Kill` from inside a callback return at once. `OnKill` is
    // run directly below because `Notify` refuses a track that is no longer alive.
    EndIdentity();
    WhenKilled();
    if (!IsOrphaned()) Guarded("Tween callback", OnKill);
    ReleaseWaiters();
}

float TweenTrack::ProgressAt(double position) const {
    const auto time = static_cast<float>(std::max(position, 0.0));
    return EasingCurve ? EasingCurve->Evaluate(time) : Eased(Easing, time, Overshoot);
}

void TweenTrack::Notify(const Action<>& callback) const {
    if (callback && IsAlive()) Guarded("Tween callback", callback);
}

void TweenTrack::ReleaseWaiters() {
    if (const auto awaited = std::exchange(Awaited, {})) awaited->Complete();
}

ValueTrack::ValueTrack(TweenProperty property, TweenValue end, float seconds)
    : TweenTrack(seconds), _property(std::move(property)), _end(end) {
    Target = _property.Target;
}

void ValueTrack::StartFrom(TweenValue start) {
    _start = start;
    _isStartFixed = true;
    if (!IsOrphaned()) _property.Write(start);
}

void ValueTrack::Reverse() {
    if (IsOrphaned()) return;

    const TweenValue current = _property.Read();
    // A value of 2 with a relative end of 3 jumps to 5 and runs back to 2. The flag is cleared, or
    // `Begin` would add the start to the end once more.
    const TweenValue start = std::exchange(IsRelative, false) ? current + _end : _end;
    _end = current;
    StartFrom(start);
}

void ValueTrack::Begin() {
    if (!_isStartFixed) _start = _property.Read();
    if (IsRelative) _end = _start + _end;
}

void ValueTrack::Show(double position, int cycle, TrackMove) {
    // From 0 to 10, halfway through the third cycle, a linear progress of 2.5 gives 25.
    const int cyclesBehind = LoopKind == Loop::Incremental ? cycle : 0;
    if (!IsOrphaned()) _property.Write(ValueAt(cyclesBehind + static_cast<double>(ProgressAt(position))));
}

TweenValue ValueTrack::ValueAt(double progress) const {
    // Returns the end itself, as the sum may miss it by a rounding error.
    return progress == 1 ? _end : _start + (_end - _start) * progress;
}

SequenceTrack::SequenceTrack() : TweenTrack(0) {
    Easing = Ease::Linear;
}

void SequenceTrack::Insert(double start, std::shared_ptr<TweenTrack> step) {
    if (step->IsNested || step.get() == this) throw InvalidOperationError("The tween is already in a sequence");

    // A sequence needs a finite length, so an endless step gets a vast number of cycles. This must
    // come before its end time is used below.
    if (step->Cycles < 0) step->Cycles = std::numeric_limits<int>::max();
    step->IsNested = true;
    CycleSeconds = std::max(CycleSeconds, start + step->EndTime());
    // Steps with the same start keep the order in which they were added.
    _steps.insert(std::ranges::upper_bound(_steps, start, {}, &Step::Start), {start, std::move(step)});
}

void SequenceTrack::Show(double position, int, TrackMove move) {
    const bool isEased = EasingCurve || Easing != Ease::Linear;
    // An ease that dips below 0 must not be taken for a time before the start.
    const double progress = isEased ? std::max(ProgressAt(position), 0.0f) : position;
    const double time = position < 0 ? BeforeStart : progress * CycleSeconds;
    // Going back, steps are moved in reverse order, so where two share a property, the earlier one
    // writes last and its value stands.
    const bool isBackwards = time < std::exchange(_shownTime, time);

    // By index, as a step's callback may add steps; it may also kill this sequence or move it elsewhere.
    for (std::size_t done = 0; done < _steps.size() && IsAlive() && _shownTime == time; ++done) {
        // A copy, as an added step may move the list in memory and a kill empties it.
        const Step step = _steps[isBackwards ? _steps.size() - 1 - done : done];
        step.Track->MoveTo(time - step.Start, isBackwards ? TrackMove::Rewind : move);
        if (IsOrphaned()) Kill();
    }
    if (Cycles < 0 && HasLostItsObjects()) {  // An endless track would otherwise go round for the rest of the run.
        OnKill = nullptr;
        Kill();
    }
}

bool SequenceTrack::HasLostItsObjects() const {
    const auto isLost = [](const Step& step) { return !step.Track->IsAlive(); };
    const auto isLostOrCall = [&](const Step& step) { return isLost(step) || step.Track->IsCall; };
    // Needs one lost step, so that a loop made of calls alone goes on.
    return std::ranges::any_of(_steps, isLost) && std::ranges::all_of(_steps, isLostOrCall);
}

void SequenceTrack::WhenKilled() {
    // Takes the steps out first, so a callback that reaches this sequence finds none left.
    for (const auto& step : std::exchange(_steps, {})) {
        if (IsOrphaned()) step.Track->OnKill = nullptr;
        step.Track->Kill();
    }
}

}  // namespace engine
