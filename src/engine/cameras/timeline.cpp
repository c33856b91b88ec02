/*
 * Plays shots and signals against a clock that moves on each frame. Playing timelines stand in a
 * shared list in the order they were started, and the camera brain asks for the current shot from
 * its end. Each step of the clock picks the shot, sets its dolly, raises the signals that were
 * passed, and finishes once everything is over.
 */
#include "engine/cameras/timeline.h"

#include <algorithm>

#include "engine/cameras/camera_dolly.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"

namespace engine {

DESCRIBE(TimelineShot, FIELD(Camera), FIELD(Seconds), FIELD(Blend), FIELD(Travel));
DESCRIBE(TimelineSignal, FIELD(Time), FIELD(Raise));
DESCRIBE(Timeline, FIELD(Shots), FIELD(Signals), FIELD(PlayOnEnable), FIELD(OnFinished), METHOD(Play), METHOD(Stop));

namespace {

struct PlayingTimelines {
    std::vector<Weak<Timeline>> LatestLast;
};

}  // namespace

const TimelineShot* Timeline::CurrentShot() {
    const auto& playing = Global<PlayingTimelines>().LatestLast;
    for (auto each = playing.rbegin(); each != playing.rend(); ++each) {
        const Timeline& timeline = **each;
        // Signals may run on after the last shot. Such a timeline gives way to one started
        // earlier, as does one whose shot has no camera.
        if (timeline._shot >= timeline.Shots.size()) continue;
        if (const TimelineShot& shot = timeline.Shots[timeline._shot]; shot.Camera) return &shot;
    }
    return nullptr;
}

void Timeline::Play() {
    // Takes the timeline off the list first, so that a restart puts it at the end and not in
    // twice.
    Stop();
    if (!IsActiveAndEnabled()) return;

    _isPlaying = true;
    _time = 0;
    Global<PlayingTimelines>().LatestLast.emplace_back(this);
    // Chosen now, so that `CurrentShot` is right before the first `EachFrame`.
    ChooseShot();
}

void Timeline::Stop() {
    _isPlaying = false;
    std::erase(Global<PlayingTimelines>().LatestLast, this);
}

float Timeline::Duration() const {
    float duration = 0;
    for (const auto& shot : Shots) duration += shot.Seconds;
    for (const auto& signal : Signals) duration = std::max(duration, signal.Time);
    return duration;
}

void Timeline::WhenEnabled() {
    if (PlayOnEnable) Play();
}

void Timeline::EachFrame() {
    if (!_isPlaying) return;

    const float from = std::exchange(_time, _time + Time::Delta());
    ChooseShot();
    for (const auto& signal : Signals) {
        // The start of the step counts and its end does not, so a signal at 0 is raised and one on
        // the border of two frames is raised once. A signal may stop the timeline, hence the test
        // each time round.
        if (_isPlaying && from <= signal.Time && signal.Time < _time) signal.Raise.Raise();
    }
    // The clock must go past the end, not just reach it, or a signal at the very end would be
    // missed.
    if (!_isPlaying || _time <= Duration()) return;

    // Stopping comes first, so that a handler of `OnFinished` can call `Play` without having it
    // undone.
    Stop();
    OnFinished.Raise();
}

void Timeline::ChooseShot() {
    float intoShot = _time;
    // With shots of 2 and 3 seconds, a time of 2.5 passes the first and stops 0.5 into the second.
    // Past the last shot, `_shot` equals the number of shots. Passed shots set their dollies too,
    // but where two share a camera the current one comes later and wins.
    for (_shot = 0; _shot < Shots.size(); ++_shot) {
        const TimelineShot& shot = Shots[_shot];
        if (const auto dolly = shot.Camera ? shot.Camera->Find<CameraDolly>() : nullptr) {
            dolly->Progress = Eased(shot.Travel, Math::InverseLerp(0, shot.Seconds, intoShot));
        }
        if (intoShot < shot.Seconds) return;
        intoShot -= shot.Seconds;
    }
}

}  // namespace engine
