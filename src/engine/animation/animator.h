#pragma once

#include <string>
#include <vector>

#include "engine/animation/animator_controller.h"
#include "engine/animation/clip_player.h"
#include "engine/core/event.h"

namespace engine {

/// Moves between the states of a controller and poses its object with their clips. A name that the controller lacks is
/// ignored. Disabling it holds the pose; deactivating its object also sends it back to the first state.
class Animator : public Animating {
public:
    DESCRIBED(Animator);

    Weak<AnimatorController> Controller() const { return _controller; }
    /// Also drops the overrides, and rebinds.
    void SetController(Weak<AnimatorController> controller);
    /// Makes this animator play `replacement` wherever the controller has `original`; an empty one undoes that.
    void OverrideClip(Weak<AnimationClip> original, Weak<AnimationClip> replacement);
    /// Puts back what the clips have moved, looks their paths up anew, resets the parameters and goes to the start of
    /// the first state.
    void Rebind();

    // These start the state anew, even the current one. A position counts in lengths of the state.
    void Play(AnimatorId state, float position = 0);
    /// Fades over that fraction of the new state's length.
    void CrossFade(AnimatorId state, float fraction);
    void CrossFadeInSeconds(AnimatorId state, float seconds);

    bool HasState(AnimatorId state) const;
    /// During a fade, the current state is the new one.
    bool IsInState(AnimatorId state) const;
    bool IsFading() const { return _playing.size() > 1; }
    /// In lengths of the state; it goes on past 1.
    float StatePosition() const { return _playing.empty() ? 0 : static_cast<float>(_playing.back().Position); }

    bool HasParameter(AnimatorId parameter) const;
    float GetFloat(AnimatorId parameter) const;
    void SetFloat(AnimatorId parameter, float value);
    bool GetBool(AnimatorId parameter) const { return GetFloat(parameter) != 0; }
    void SetBool(AnimatorId parameter, bool value) { SetFloat(parameter, value ? 1 : 0); }
    /// A trigger stays set until a transition uses it.
    void SetTrigger(AnimatorId parameter) { SetFloat(parameter, 1); }
    void ResetTrigger(AnimatorId parameter) { SetFloat(parameter, 0); }

    /// Raised in every frame with how far the clips carry the object, in the world. Whoever listens moves it, so a
    /// step may be cut short: `OnTravel: CapsuleController.Move`.
    Event<Vector3> OnTravel;

private:
    struct Playing {
        int State = 0;
        double Position = 0;
        double Step = 0;  ///< By how much the position has just moved on.
        float Share = 1;  ///< Of a state that fades out: its weight when the fade began.
    };

    /// The clips of a state as the parameters now have it.
    struct Motion {
        float Length() const;

        Weak<AnimationClip> First;
        Weak<AnimationClip> Second;
        float SecondWeight = 0;
    };

    void WhenDisabled() override;
    void Advance(float seconds) override;

    // For events in content.
    void PlayState(const std::string& state) { Play(state); }
    void Trigger(const std::string& parameter) { SetTrigger(parameter); }

    /// Enters the first state if it is in none. False without a controller.
    bool Prepare();
    void Enter(int state, float fadeSeconds);
    bool TryTransitions(const std::vector<AnimatorTransition>& transitions, bool isFromAnyState);
    bool IsMet(const AnimatorTransition& transition) const;
    const AnimatorState& StateAt(int index) const { return _controller->States.EntryAt(index).second; }
    Motion MotionOf(int state) const;
    float WeightOf(const Playing& playing) const;
    void Pose();
    Vector3 LocalTravel() const;

    Weak<AnimatorController> _controller;

    Dictionary<Weak<AnimationClip>, Weak<AnimationClip>> _overrides;
    std::vector<float> _values;     ///< Of the parameters; empty while all have their defaults.
    std::vector<Playing> _playing;  ///< The last is the current state; the others fade out.
    float _fadeSeconds = 0;
    float _fadeElapsed = 0;
};

}  // namespace engine
