/*
 * Plays the states of a controller on an object and blends them during fades. The newest state is
 * last in _playing and counts as the current one; those before it are fading out. Advance takes at
 * most one transition, moves the positions, ends a finished fade, and then poses the object and
 * raises travel and clip events. Prepare must succeed before _playing.back() is used, since it
 * enters state 0 when nothing plays. Parameters read the controller's defaults until one is set.
 */
#include "engine/animation/animator.h"

#include <algorithm>
#include <cmath>

#include "engine/core/describe.h"
#include "engine/scene/transform.h"

namespace engine {

DESCRIBE(Animator, FIELD(_controller).Optional(), FIELD(OnTravel), METHOD(PlayState), METHOD(Trigger), METHOD(Rebind));

namespace {

constexpr float NegligibleShare = 0.001f;

}  // namespace

// A missing clip counts as one second. Clips of 1 and 2 seconds at a second weight of 0.25 last
// 1.25 seconds together.
float Animator::Motion::Length() const {
    return std::lerp(First ? First->Length() : 1, Second ? Second->Length() : 1, SecondWeight);
}

void Animator::SetController(Weak<AnimatorController> controller) {
    _controller = controller;
    // Overrides and values belong to the old controller. Values are stored by parameter index, so
    // Rebind must drop them before the new controller's indices are used.
    _overrides.Clear();
    Rebind();
}

void Animator::OverrideClip(Weak<AnimationClip> original, Weak<AnimationClip> replacement) {
    // Without a replacement the clip maps to itself, which undoes an earlier override.
    _overrides.Set(original, replacement ? replacement : original);
}

void Animator::Rebind() {
    _values.clear();
    _playing.clear();
    _pose.Apply();  // With no clip added, everything goes back to rest.
    _pose.Release();
}

void Animator::WhenDisabled() {
    // If only the component is disabled, the states stay and playing can go on from where it was.
    if (!GetObject()->IsActiveInHierarchy()) _playing.clear();
}

void Animator::Play(AnimatorId state, float position) {
    if (!HasState(state)) return;

    CrossFadeInSeconds(state, 0);
    // The zero fade has removed the other states, so back() is the one just entered.
    _playing.back().Position = position;
}

void Animator::CrossFade(AnimatorId state, float fraction) {
    // The fraction is of the target state's length: 0.25 of a 2 second motion fades for 0.5
    // seconds.
    if (HasState(state)) CrossFadeInSeconds(state, fraction * MotionOf(_controller->IndexOfState(state)).Length());
}

void Animator::CrossFadeInSeconds(AnimatorId state, float seconds) {
    if (HasState(state) && Prepare()) Enter(_controller->IndexOfState(state), seconds);
}

bool Animator::HasState(AnimatorId state) const {
    return _controller && _controller->IndexOfState(state) != AnimatorController::NotFound;
}

bool Animator::IsInState(AnimatorId state) const {
    // With nothing playing, state 0 counts as current, because Prepare would enter it.
    return _controller && _controller->IndexOfState(state) == (_playing.empty() ? 0 : _playing.back().State);
}

bool Animator::HasParameter(AnimatorId parameter) const {
    return _controller && _controller->IndexOfParameter(parameter) != AnimatorController::NotFound;
}

float Animator::GetFloat(AnimatorId parameter) const {
    if (!HasParameter(parameter)) return 0;

    const int index = _controller->IndexOfParameter(parameter);
    return _values.empty() ? _controller->Parameters.EntryAt(index).second.Value : _values.at(index);
}

void Animator::SetFloat(AnimatorId parameter, float value) {
    if (!HasParameter(parameter)) return;

    // Copies all the defaults at the first write, so the list is either empty or has a value for
    // each parameter index.
    if (_values.empty()) _values = _controller->Parameters.Values().Select(&AnimatorParameter::Value).Items();
    _values.at(_controller->IndexOfParameter(parameter)) = value;
}

bool Animator::Prepare() {
    if (!_controller) return false;

    if (_playing.empty()) Enter(0, 0);
    return true;
}

void Animator::Enter(int state, float fadeSeconds) {
    // Freezes the present weights before the new state is added, since WeightOf depends on which
    // state is last and on the fade times reset below. If A and B stand at 0.5 each when C enters,
    // then halfway through they weigh 0.25 each and C 0.5.
    for (Playing& playing : _playing) playing.Share = WeightOf(playing);
    std::erase_if(_playing,
                  [&](const Playing& playing) { return fadeSeconds <= 0 || playing.Share < NegligibleShare; });
    _playing.push_back({.State = state});
    _fadeSeconds = fadeSeconds;
    _fadeElapsed = 0;
}

float Animator::WeightOf(const Playing& playing) const {
    const float faded = IsFading() ? _fadeElapsed / _fadeSeconds : 1;
    // Compares addresses, so the argument must be an element of _playing and not a copy.
    return &playing == &_playing.back() ? faded : playing.Share * (1 - faded);
}

void Animator::Advance(float seconds) {
    if (!Prepare()) return;

    if (!TryTransitions(_controller->FromAnyState, true)) {
        TryTransitions(StateAt(_playing.back().State).Transitions, false);
    }

    // Read after the transitions, which may have put another state last.
    const double from = _playing.back().Position;
    for (Playing& playing : _playing) {
        // Steps count in lengths: 0.1 seconds at speed 2 in a 4 second motion moves the position
        // by 0.05.
        playing.Step = seconds * StateAt(playing.State).Speed / MotionOf(playing.State).Length();
        playing.Position += playing.Step;
    }
    // The absolute value lets a fade finish even when time runs backwards.
    _fadeElapsed += std::abs(seconds);
    if (_fadeElapsed >= _fadeSeconds) _playing.erase(_playing.begin(), _playing.end() - 1);

    // From here on game code runs, and may change anything.
    const double to = _playing.back().Position;
    const Motion motion = MotionOf(_playing.back().State);
    // Only the heavier clip of the current state raises events, so two blended clips do not both
    // make their calls. At exactly 0.5 the first one does.
    const auto strongest = motion.SecondWeight > 0.5f ? motion.Second : motion.First;
    const Vector3 travel = LocalTravel();
    Pose();
    if (OnTravel.HasListeners()) OnTravel.Raise(GetTransform()->TransformVector(travel));
    if (strongest) strongest->RaiseEvents(GetObject(), from, to);
}

bool Animator::TryTransitions(const std::vector<AnimatorTransition>& transitions, bool isFromAnyState) {
    const auto isTrigger = [&](const auto& each) { return _controller->Parameters[each.Parameter].IsTrigger; };
    for (const AnimatorTransition& transition : transitions) {
        if (!IsMet(transition)) continue;
        // While its condition holds, such a transition would restart its own state on every call.
        // One with a trigger may do so, because the trigger is reset when it is taken.
        if (isFromAnyState && IsInState(transition.State) && std::ranges::none_of(transition.When.All, isTrigger)) {
            continue;
        }

        for (const auto& comparison : transition.When.All) {
            if (isTrigger(comparison)) ResetTrigger(comparison.Parameter);
        }
        CrossFadeInSeconds(transition.State, transition.FadeSeconds);
        return true;
    }
    return false;
}

bool Animator::IsMet(const AnimatorTransition& transition) const {
    // With neither a time nor conditions, a transition waits for the end of the state, position 1.
    // With conditions alone it can happen at once, and with both it needs both.
    const bool waits = transition.At || transition.When.All.empty();
    if (waits && StatePosition() < transition.At.value_or(1)) return false;

    return std::ranges::all_of(transition.When.All, [&](const AnimatorCondition::Comparison& comparison) {
        const float value = GetFloat(comparison.Parameter);
        // Both comparisons are strict, so a value equal to the threshold meets neither.
        return comparison.IsGreater ? value > comparison.Threshold : value < comparison.Threshold;
    });
}

Animator::Motion Animator::MotionOf(int index) const {
    const auto played = [&](Weak<AnimationClip> clip) { return _overrides.GetOrDefault(clip, clip); };
    const AnimatorState& state = StateAt(index);
    if (state.Clips.IsEmpty()) return {.First = played(state.Clip)};

    const float value = GetFloat(state.Blend);
    // Finds the first threshold not below the value, or else the last, so thresholds must ascend.
    // With 0, 1 and 3, a value of 2 blends the clips at 1 and 3 by half. At or below the first
    // threshold, both clips are the first one.
    int above = 0;
    while (above + 1 < state.Clips.Count() && state.Clips.EntryAt(above).first < value) ++above;
    const auto& [lowThreshold, low] = state.Clips.EntryAt(std::max(above - 1, 0));
    const auto& [highThreshold, high] = state.Clips.EntryAt(above);
    return {played(low), played(high), Math::InverseLerp(lowThreshold, highThreshold, value)};
}

Vector3 Animator::LocalTravel() const {
    Vector3 travel;
    for (const Playing& playing : _playing) {
        const auto [first, second, secondWeight] = MotionOf(playing.State);
        const Vector3 whole =
            Lerp(first ? first->Travel() : Vectors::Zero, second ? second->Travel() : Vectors::Zero, secondWeight);
        // A clip that travels 2 units, at weight 0.5 and a step of 0.05, adds 0.05 units. A
        // backward step subtracts.
        travel += whole * (WeightOf(playing) * static_cast<float>(playing.Step));
    }
    return travel;
}

void Animator::Pose() {
    for (const Playing& playing : _playing) {
        const Motion motion = MotionOf(playing.State);
        const float weight = WeightOf(playing);
        // Both clips take the same position, not the same time, so clips of different lengths stay
        // in step.
        _pose.Add(*GetObject(), motion.First, playing.Position, weight * (1 - motion.SecondWeight));
        _pose.Add(*GetObject(), motion.Second, playing.Position, weight * motion.SecondWeight);
    }
    _pose.Apply();
}

}  // namespace engine
