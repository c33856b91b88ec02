/*
 * Builds tracks and moves them in the Tweens phase of the frame loop. The functions of Tweens wrap
 * their arguments in a track, and StartTrack appends it to the one shared list, which keeps it
 * alive behind the returned handle. The player advances the tracks in that list, then drops those
 * that were killed or taken into a sequence. Kill, Complete and IsTweening search the same list by
 * target or owner.
 */
#include "engine/animation/tweens.h"

#include <algorithm>

#include "engine/animation/tween_track.h"
#include "engine/core/frame_system.h"
#include "engine/core/frame_time.h"
#include "engine/core/global.h"

namespace engine {

namespace {

/// Owns and advances the tracks that are in no sequence, oldest first.
class TweenPlayer : public FrameSystem {
public:
    TweenPlayer() : FrameSystem({FramePhase::Tweens}) {}

    /// Visits the tracks that there are now; `visit` may start and kill others.
    template <class Visit>
    void ForEach(Visit visit) {
        // A visit may append to Tracks and move its storage, so this goes by index, and the
        // reference is to the track itself rather than to its slot. The count is taken once, so a
        // tween started by a callback is first moved in the next run.
        for (std::size_t index = 0, count = Tracks.size(); index < count; ++index) {
            TweenTrack& track = *Tracks[index];
            if (IsOwn(track)) visit(track);
        }
    }

    template <class Visit>
    void ForEachOf(Weak<Tracked> target, Visit visit) {
        const Identity wanted = target.GetIdentity();
        // An unset handle must find nothing, although tracks may well lack a target or an owner
        // too.
        if (wanted.IsNone()) return;

        ForEach([&](TweenTrack& track) {
            if (track.Target == wanted || track.Owner == wanted) visit(track);
        });
    }

    std::vector<std::shared_ptr<TweenTrack>> Tracks;

private:
    // A sequence moves its own steps, so a nested track that was also moved here would advance
    // twice.
    static bool IsOwn(const TweenTrack& track) { return track.IsAlive() && !track.IsNested; }

    void Run(FramePhase) override {
        ForEach([](TweenTrack& track) {
            const float elapsed = track.IsUnscaled ? Time::UnscaledDelta() : Time::Delta();
            if (track.IsOrphaned()) track.Kill();
            if (!track.IsPaused && !track.Rests()) track.MoveTo(track.Time() + elapsed, TrackMove::Play);
        });

        // Freeing a track frees what its callbacks captured, whose destructors may start or kill tweens.
        for (auto& track : Tracks) {
            // Only moves pointers, so no destructor runs while Tracks is being walked.
            if (!IsOwn(*track)) _ended.push_back(std::move(track));
        }
        // The moved-from slots are null and ForEach would dereference them, so they have to go
        // before the destructors below can reach this list again.
        std::erase(Tracks, nullptr);
        _ended.clear();
    }

    std::vector<std::shared_ptr<TweenTrack>> _ended;
};

template <class T>
Tween TweenBetween(T from, T to, float seconds, const Action<T>& apply) {
    // Read gives the fixed start instead of a current value, so the track begins at `from`
    // whatever the handler did before.
    return Tweens::To({.Target = apply.Owner(),
                       .Read = [from] { return TweenValue(from); },
                       .Write = [apply](const TweenValue& value) { apply(value.As<T>()); }},
                      to, seconds);
}

}  // namespace

Tween StartTrack(std::shared_ptr<TweenTrack> track) {
    return Tween(Global<TweenPlayer>().Tracks.emplace_back(std::move(track)).get());
}

Tween Tweens::Sequence(Weak<Tracked> owner) {
    return StartTrack(std::make_shared<SequenceTrack>()).OwnedBy(owner);
}

Tween Tweens::Delay(float seconds, Action<> callback) {
    auto track = std::make_shared<TweenTrack>(seconds);
    // The owner has to be read before the callback is moved away in the next step.
    track->Target = callback.Owner();
    track->OnComplete = std::move(callback);
    return StartTrack(std::move(track));
}

Tween Tweens::To(TweenProperty property, TweenValue end, float seconds) {
    return StartTrack(std::make_shared<ValueTrack>(std::move(property), end, seconds));
}

Tween Tweens::Value(float from, float to, float seconds, Action<float> apply) {
    return TweenBetween(from, to, seconds, apply);
}

Tween Tweens::Value(Vector2 from, Vector2 to, float seconds, Action<Vector2> apply) {
    return TweenBetween(from, to, seconds, apply);
}

Tween Tweens::Value(Vector3 from, Vector3 to, float seconds, Action<Vector3> apply) {
    return TweenBetween(from, to, seconds, apply);
}

Tween Tweens::Value(Color from, Color to, float seconds, Action<Color> apply) {
    return TweenBetween(from, to, seconds, apply);
}

Tween Tweens::Count(std::int64_t from, std::int64_t to, float seconds, Action<std::int64_t> apply) {
    // Channels are doubles, so whole numbers stay exact up to 2^53, where a float stops at 2^24.
    return TweenBetween(from, to, seconds, apply);
}

void Tweens::Kill(Weak<Tracked> target) {
    Global<TweenPlayer>().ForEachOf(target, [](TweenTrack& track) { track.Kill(); });
}

void Tweens::Complete(Weak<Tracked> target) {
    Global<TweenPlayer>().ForEachOf(target, [](TweenTrack& track) { track.Finish(TrackMove::Skip); });
}

bool Tweens::IsTweening(Weak<Tracked> target) {
    bool found = false;
    // A paused track still counts, while one that stands at its end does not.
    Global<TweenPlayer>().ForEachOf(target, [&](const TweenTrack& track) { found = found || !track.IsAtEnd(); });
    return found;
}

void Tweens::KillAll() {
    Global<TweenPlayer>().ForEach([](TweenTrack& track) { track.Kill(); });
}

}  // namespace engine
