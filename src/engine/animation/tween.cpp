/*
 * Implements the handle that sets up and controls a track. Changes go through `Edit`, which does
 * nothing on an empty or ended handle and returns the handle for chaining. Those that would upset
 * the timing of a sequence go through `Control`, which also ignores a track that is a step. The
 * sequence builders share two values of the track, its length so far and the start of the latest
 * step, so the order in which they are called decides where each step lands.
 */
#include "engine/animation/tween.h"

#include <algorithm>

#include "engine/animation/tween_track.h"
#include "engine/core/describe.h"

namespace engine {

DESCRIBE_ENUM(Loop, Restart, Yoyo, Incremental);

namespace {

// Using `From`, `Reversed` or `Relative` on a live sequence thus throws instead of being ignored.
ValueTrack& AsValueTrack(TweenTrack& track) {
    if (auto* const value = dynamic_cast<ValueTrack*>(&track)) return *value;
    throw InvalidOperationError("The tween moves no value of its own");
}

SequenceTrack& AsSequenceTrack(TweenTrack& track) {
    if (auto* const sequence = dynamic_cast<SequenceTrack*>(&track)) return *sequence;
    throw InvalidOperationError("The tween is not a sequence");
}

// A track without length ends as soon as it is reached, so its `OnComplete` serves as the call.
// `IsCall` lets a skip to the end pass over it.
std::shared_ptr<TweenTrack> CallTrack(Action<> callback) {
    auto track = std::make_shared<TweenTrack>(0);
    track->IsCall = true;
    track->OnComplete = std::move(callback);
    return track;
}

}  // namespace

template <class Change>
Tween Tween::Edit(Change change) const {
    const Tween self = *this;  // A callback may overwrite the handle that this was called on.
    // The shared pointer holds the track until the change is done, even if the change kills it.
    if (_track) change(*SharedFrom(_track.Get()));
    return self;
}

// A step's time is set by its sequence, which worked out its own length from the step's end when
// it was inserted. A later delay, repeat or jump of the step would no longer fit that.
template <class Operation>
Tween Tween::Control(Operation operation) const {
    return _track && _track->IsNested ? *this : Edit(operation);
}

Tween Tween::With(Ease ease, float overshoot) const {
    return Edit([&](TweenTrack& track) {
        track.Easing = ease;
        track.Overshoot = overshoot;
        // A curve takes precedence over the ease, so one set earlier would hide this ease if it
        // stayed.
        track.EasingCurve.reset();
    });
}

Tween Tween::With(const Curve& easing) const {
    return Edit([&](TweenTrack& track) { track.EasingCurve = easing; });
}

Tween Tween::After(float delaySeconds) const {
    return Control([&](TweenTrack& track) { track.Delay = delaySeconds > 0 ? delaySeconds : 0; });
}

Tween Tween::Repeat(int cycles, Loop kind) const {
    return Control([&](TweenTrack& track) {
        // Zero cycles count as one. A negative number means endless.
        track.Cycles = cycles == 0 ? 1 : cycles;
        track.LoopKind = kind;
    });
}

Tween Tween::Unscaled(bool isUnscaled) const {
    return Edit([&](TweenTrack& track) { track.IsUnscaled = isUnscaled; });
}

Tween Tween::From(TweenValue start) const {
    return Edit([&](TweenTrack& track) { AsValueTrack(track).StartFrom(start); });
}

Tween Tween::Reversed() const {
    return Edit([](TweenTrack& track) { AsValueTrack(track).Reverse(); });
}

Tween Tween::Relative() const {
    return Edit([](TweenTrack& track) { AsValueTrack(track).IsRelative = true; });
}

Tween Tween::OwnedBy(Weak<Tracked> owner) const {
    return Edit([&](TweenTrack& track) { track.Owner = owner.GetIdentity(); });
}

Tween Tween::Reusable() const {
    return Edit([](TweenTrack& track) { track.IsReusable = true; });
}

Tween Tween::OnStart(Action<> callback) const {
    return Edit([&](TweenTrack& track) { track.OnStart = std::move(callback); });
}

Tween Tween::OnUpdate(Action<> callback) const {
    return Edit([&](TweenTrack& track) { track.OnUpdate = std::move(callback); });
}

Tween Tween::OnLoop(Action<> callback) const {
    return Edit([&](TweenTrack& track) { track.OnLoop = std::move(callback); });
}

Tween Tween::OnComplete(Action<> callback) const {
    return Edit([&](TweenTrack& track) { track.OnComplete = std::move(callback); });
}

Tween Tween::OnKill(Action<> callback) const {
    return Edit([&](TweenTrack& track) { track.OnKill = std::move(callback); });
}

Tween Tween::Append(Tween step) const {
    // Leaving here keeps `LatestStart` as it is, so a `Join` after an empty step still lines up
    // with the last real one.
    if (!step) return *this;
    return Edit([&](TweenTrack& track) {
        // In a sequence that is 1 second long, appending a step of 2 seconds sets `LatestStart` to
        // 1 and the length to 3. Joining a step of 3 seconds then starts it at 1 too, and the
        // length becomes 4.
        AsSequenceTrack(track).LatestStart = track.CycleSeconds;
        Join(step);
    });
}

Tween Tween::Join(Tween step) const {
    return Edit([&](TweenTrack& track) {
        auto& sequence = AsSequenceTrack(track);
        if (step) sequence.Insert(sequence.LatestStart, SharedFrom(step._track.Get()).Pointer());
    });
}

// Leaves `LatestStart` alone, so a later `Join` goes with the last appended step, not with this
// one.
Tween Tween::Insert(float atSeconds, Tween step) const {
    return Edit([&](TweenTrack& track) {
        if (step) AsSequenceTrack(track).Insert(std::max(atSeconds, 0.0f), SharedFrom(step._track.Get()).Pointer());
    });
}

Tween Tween::Wait(float seconds) const {
    return Edit([&](TweenTrack& track) {
        // A `Join` after a wait therefore starts together with the interval, while an `Append`
        // starts after it.
        AsSequenceTrack(track).LatestStart = track.CycleSeconds;
        if (seconds > 0) track.CycleSeconds += seconds;
    });
}

Tween Tween::Call(Action<> callback) const {
    return Edit([&](TweenTrack& track) {
        auto& sequence = AsSequenceTrack(track);
        sequence.LatestStart = track.CycleSeconds;
        sequence.Insert(track.CycleSeconds, CallTrack(std::move(callback)));
    });
}

Tween Tween::CallAt(float seconds, Action<> callback) const {
    return Edit([&](TweenTrack& track) {
        AsSequenceTrack(track).Insert(std::max(seconds, 0.0f), CallTrack(std::move(callback)));
    });
}

Tween Tween::Pause() const {
    return Control([](TweenTrack& track) { track.IsPaused = true; });
}

Tween Tween::Resume() const {
    return Control([](TweenTrack& track) { track.IsPaused = false; });
}

Tween Tween::Rewind() const {
    // Minus one lies before the start even where there is no delay, so the track resets. Zero
    // would show the first moment of the first cycle instead.
    return Control([](TweenTrack& track) { track.MoveTo(-1, TrackMove::Rewind); }).Pause();
}

Tween Tween::Restart() const {
    return Rewind().Resume();
}

void Tween::Complete() const {
    Control([](TweenTrack& track) { track.Finish(TrackMove::Skip); });
}

void Tween::CompleteWithCalls() const {
    Control([](TweenTrack& track) { track.Finish(TrackMove::Play); });
}

void Tween::Kill() const {
    Control([](TweenTrack& track) { track.Kill(); });
}

bool Tween::IsPlaying() const {
    return _track && !_track->IsPaused && !_track->IsAtEnd();
}

bool Tween::IsAtEnd() const {
    return _track && _track->IsAtEnd();
}

// Infinite for an endless tween.
float Tween::Duration() const {
    return _track ? static_cast<float>(_track->EndTime() - _track->Delay) : 0;
}

float Tween::Elapsed() const {
    return _track ? static_cast<float>(std::max(_track->Time() - _track->Delay, 0.0)) : 0;
}

// Callers that wait for the same run share one source, made on first use. The track lets go of it
// when it ends, so a reusable tween gets a new one for its next run.
Task<> Tween::AsTask() const {
    if (!_track || _track->IsAtEnd()) return {};
    if (!_track->Awaited) _track->Awaited.emplace();
    return _track->Awaited->GetTask();
}

}  // namespace engine
