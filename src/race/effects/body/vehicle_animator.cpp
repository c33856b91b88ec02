/*
 * Turns car events into animator states. An item hit is looked up by item and duration, and leads
 * either to a single animation for the side or to a routine of start, loop and end phases timed to
 * fill the duration. Separate routines repeat an animation or swing the car into place while
 * driving the drift parameter. New phases stop the phases before them, and a new repeat stops the
 * last repeat.
 */
#include "race/effects/body/vehicle_animator.h"

#include <algorithm>

#include "common/rendering/animator_hash_lib.h"
#include "engine/animation/animator_controller.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/transform.h"
#include "engine/tasks/wait.h"
#include "race/effects/ramp.h"
#include "race/vehicle/body/virtual_body.h"
#include "race/vehicle/car_operations.h"

namespace race {

DESCRIBE(VehicleAnimator, FIELD(_animator).Optional(), FIELD(_animationTimelineData), FIELD(_animationLength));

namespace {

constexpr float QuickFadeSeconds = 0.1f;

bool ThrowsCarUp(Ability::Identity item) {
    using enum Ability::Identity;
    return item == Rocket || item == Bazooka || item == Spike;
}

}  // namespace

void VehicleAnimator::PlayAnimation(VehicleAnimation anim) {
    constexpr float FadeShare = 0.25f;
    _animator->CrossFade(StateOf(anim), FadeShare);
}

void VehicleAnimator::PlayAnimationNew(VehicleAnimation anim) {
    _animator->CrossFadeInSeconds(StateOf(anim), QuickFadeSeconds);
}

void VehicleAnimator::PlayLoopAnim(VehicleAnimation anim, float timeRepeat, int loopCount) {
    _repeating.Stop();
    _repeating = StartRoutine(Repeat(anim, timeRepeat, loopCount));
}

void VehicleAnimator::CheckAnimationTimeline(Ability::Identity item, float duration, bool isRight) {
    if (_controller->IsPlayerCar)
        Log::Info("[Log Check Animation Timeline] Player bị dính item: {} với thời gian: {}", EnumName(item), duration);

    const auto& timelines = _animationTimelineData->AnimationTimelineItem;
    if (!timelines.ContainsKey(item)) return;
    for (const auto& entry : timelines[item]) {
        // Takes the first entry that reaches the duration, so the entries have to be in rising
        // order. With ends at 1 and 3, a duration of 2 takes the second, and 4 plays nothing.
        if (entry.EndTimeline >= duration) return PlayEntry(entry, item, duration, isRight);
    }
}

void VehicleAnimator::WhenCreated() {
    BaseCarEffect::WhenCreated();
    if (!_animator) _animator = BaseCarControllerExtensions::FindSubComponent<Animator>(_controller);
    // The methods that play states need an animator, so without one the component goes off.
    if (!_animator) SetEnabled(false);
}

void VehicleAnimator::Listen(CarEvents& car) {
    On(car.OnPlayRollAnim, &VehicleAnimator::PlayRollAnim);
    On(car.PlayAnimation, &VehicleAnimator::PlayAnimation);
    On(car.PlayAnimationNew, &VehicleAnimator::PlayAnimationNew);
    On(car.OnStartDrift, &VehicleAnimator::PlayDrift);
    On(car.OnTiltAnim, &VehicleAnimator::TiltAnim);
    On(car.OnPlayAbilityAnim, &VehicleAnimator::CheckAnimationTimeline);
}

void VehicleAnimator::PlayRollAnim(bool isRight) {
    PlayAnimation(isRight ? VehicleAnimation::BackFlipRight : VehicleAnimation::BackFlipLeft);
}

void VehicleAnimator::TiltAnim(float value, float angle) {
    // The value gives the strength and the angle only the side; an angle of 0 counts as negative.
    _animator->SetFloat(AnimatorHashLib::Drift, angle > 0 ? value : -value);
}

void VehicleAnimator::PlayEntry(const AnimationTimeline& entry, Ability::Identity item, float duration, bool isRight) {
    const auto& phases = _animationTimelineData->AnimationPhases;
    // An entry whose phase has no list is a single animation, chosen by side.
    if (!phases.ContainsKey(entry.AnimationPhase))
        return PlayAnimation(isRight ? entry.AnimationRight : entry.AnimationLeft);

    for (const auto& side : phases[entry.AnimationPhase]) {
        if (side.IsRight != isRight) continue;
        // Otherwise the waits of the earlier hit would go on and switch states in the middle of
        // this one.
        _phases.Stop();
        _phases = StartRoutine(PlayPhases(side, item, duration));
    }
}

float VehicleAnimator::LengthOf(VehicleAnimationNew state) const {
    const auto controller = _animator->Controller();
    const int index = controller->IndexOfState(StateOf(state));
    // A missing state counts as 0 seconds, so its phase adds no wait, and the index is not used to
    // reach an entry.
    if (index == AnimatorController::NotFound) return 0;
    return controller->States.EntryAt(index).second.Clip->Length() * _animationLength->ScaleOf(state);
}

Routine VehicleAnimator::Repeat(VehicleAnimation anim, float timeRepeat, int loopCount) {
    for (int loop = 0; loop < loopCount; ++loop) {
        PlayAnimation(anim);
        co_await WaitSeconds(timeRepeat);
    }
}

// The phases come by value because the routine goes on after its caller has returned.
Routine VehicleAnimator::PlayPhases(AnimationPhases phases, Ability::Identity item, float duration) {
    constexpr float LoopCut = 0.03f;  // Each wait overshoots by up to a frame.
    const auto data = _animationTimelineData;
    const float start = LengthOf(phases.Start);
    const float loop = LengthOf(phases.Loop);
    // Whole loops that fit between start and end: 3 s with 0.5 s at each end and a loop of 0.6 s
    // leaves 2 / 0.6, so 3 loops. The check on `loop` avoids a division by zero.
    int loops = loop > 0 ? Math::TruncateToInt((duration - start - LengthOf(phases.End)) / loop) : 0;
    if (data->ItemLoopCountMax.ContainsKey(item)) loops = std::min(loops, data->ItemLoopCountMax[item]);

    if (ThrowsCarUp(item)) {
        // More or longer loops need more time in the air, hence more upward speed. With a default
        // of 1, a multiplier of 2 and 3 loops of 0.6 s, it is (1 + 6) * 0.6 = 4.2, whatever the
        // car's mass.
        const float lift = (data->ForceDefault + data->ForceMultiplier * static_cast<float>(loops)) * loop;
        _controller->Rb()->AddForce(Vectors::Up * lift, ForceMode::VelocityChange);
    }
    _animator->CrossFadeInSeconds(StateOf(phases.Start), QuickFadeSeconds);
    co_await WaitSeconds(start);
    _animator->Play(StateOf(phases.Loop));
    // For 3 loops of 0.6 s this waits 1.71 s instead of 1.8. If the duration is shorter than start
    // and end together, `loops` can be negative, and the wait is held at 0.
    co_await WaitSeconds(std::max((loop - LoopCut) * static_cast<float>(loops), 0.0f));
    _animator->Play(StateOf(phases.End));
}

Routine VehicleAnimator::SwingIntoPlace(float angle, float duration) {
    static constexpr float FullTilt = 0.4f;
    constexpr float SettleShare = 0.25f;
    const auto body = _animator->GetTransform();
    // Brings both angles into the half turns around 0, so a start at 350 counts as -10 and a
    // target of 20 is 30 degrees away, not 330.
    const float from = Math::DeltaAngle(0, body->LocalEulerAngles().y);
    const float to = Math::DeltaAngle(0, angle);

    co_await Ramp(duration, Bind(this, [=, this](float share) {
                      body->SetLocalEulerAngles({0, Math::Lerp(from, to, share), 0});
                      TiltAnim(share * FullTilt, to);
                  }));
    // The tilt grew to 0.4 during the turn and now falls back to 0 in a quarter of that time: 0.5
    // s after a turn of 2 s.
    co_await Ramp(duration * SettleShare, Bind(this, [=, this](float share) { TiltAnim((1 - share) * FullTilt, to); }));
    _animator->Rebind();
    // Comes after the last `TiltAnim`, as the swing needs the animator until then.
    _animator->SetEnabled(false);
}

}  // namespace race
