/*
 * Poses animated objects once a frame, and plays single clips. A component joins the system's list
 * when it is enabled; in the animators' phase the system passes it the frame's seconds, scaled by
 * its speed, and afterwards strikes off those that are gone or no longer active. `ClipPlayer`
 * turns the seconds into a position in clip lengths, applies the pose there and then raises the
 * events on the way.
 */
#include "engine/animation/clip_player.h"

#include <utility>

#include "engine/core/describe.h"
#include "engine/core/frame_system.h"
#include "engine/core/frame_time.h"
#include "engine/scene/hidden.h"

namespace engine {

DESCRIBE(Animating, FIELD(_speed), FIELD(_unscaled), METHOD(SetSpeed));
DESCRIBE(ClipPlayer, FIELD(_clip).Optional(), FIELD(_playOnEnable), METHOD(Play), METHOD(PlayClip), METHOD(Stop));

class Animating::System : public FrameSystem {
public:
    System() : FrameSystem({FramePhase::Animators}) {}

    std::vector<Weak<Animating>> Members;

private:
    void Run(FramePhase) override {
        // One that a clip switches on meanwhile is posed in this frame too, so it is never seen unposed.
        for (std::size_t index = 0; index < Members.size(); ++index) {
            // A copy, because a component that is enabled during `Advance` is pushed onto
            // `Members`, which may move the elements. The loop counts by index for the same
            // reason.
            const auto member = Members[index];
            if (!member || !member->IsActiveAndEnabled() || IsHidden(*member)) continue;

            const float seconds = member->_speed * (member->_unscaled ? Time::UnscaledDelta() : Time::Delta());
            Guarded("Animation", [&] { member->Advance(seconds); });
        }
        // Waits until the loop is over, so that no index shifts. Hidden members stay listed. One
        // that is switched off and on again before this point keeps its place, and `_isListed`
        // stops `WhenEnabled` from adding it twice.
        std::erase_if(Members, [](Weak<Animating> member) {
            if (member) member->_isListed = member->IsActiveAndEnabled();
            return !member || !member->_isListed;
        });
    }
};

void Animating::WhenEnabled() {
    if (!std::exchange(_isListed, true)) Global<System>().Members.push_back(this);
}

void ClipPlayer::WhenEnabled() {
    Animating::WhenEnabled();
    if (_playOnEnable) Play();
}

void ClipPlayer::Play() {
    _pose.Release();
    _position = 0;
    _isPlaying = static_cast<bool>(_clip);
}

void ClipPlayer::PlayClip(Weak<AnimationClip> clip) {
    _clip = clip;
    Play();
}

void ClipPlayer::Advance(float seconds) {
    if (!_isPlaying || !_clip) return Stop();

    // An event may call `PlayClip`, so the clip is held here, and `_position` and `_isPlaying` are
    // settled before the events are raised; otherwise a restart from an event would be
    // overwritten.
    const auto clip = _clip;
    // In a clip of 2 seconds, a step of 0.5 adds 0.25. The position is not wrapped, so it passes 1
    // in a looping clip.
    const double to = _position + seconds / clip->Length();
    const double from = std::exchange(_position, to);
    _isPlaying = clip->IsLooping() || to < 1;
    _pose.Add(*GetObject(), clip, to, 1);
    _pose.Apply();
    clip->RaiseEvents(GetObject(), from, to);
}

}  // namespace engine
