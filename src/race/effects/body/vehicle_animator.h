#pragma once

#include "engine/animation/animator.h"
#include "engine/core/tracked.h"
#include "engine/tasks/routine.h"
#include "race/basics/ability.h"
#include "race/basics/car_enums.h"
#include "race/effects/base_car_effect.h"
#include "race/effects/body/animation_timeline.h"
#include "race/layer.h"
#include "race/vehicle/car_events.h"

namespace race {

/// Moves a car's body when it is bumped or hit by an item, and swings it into its parking place. A state that the
/// animator lacks is skipped. It switches itself off on a car without a model.
class VehicleAnimator : public BaseCarEffect {
public:
    DESCRIBED(VehicleAnimator);

    void PlayAnimation(VehicleAnimation anim);
    /// The same, with a quicker fade.
    void PlayAnimationNew(VehicleAnimation anim);
    void PlayLoopAnim(VehicleAnimation anim, float timeRepeat, int loopCount);
    /// Plays the item's reaction, with as many loops as fit into the seconds.
    void CheckAnimationTimeline(Ability::Identity item, float duration, bool isRight);

private:
    void WhenCreated() override;
    void Listen(CarEvents& car) override;

    void PlayRollAnim(bool isRight);
    void PlayDrift(Vector3 angle, float duration) { StartRoutine(SwingIntoPlace(angle.y, duration)); }
    void TiltAnim(float value, float angle);
    void PlayEntry(const AnimationTimeline& entry, Ability::Identity item, float duration, bool isRight);
    float LengthOf(VehicleAnimationNew state) const;

    Routine Repeat(VehicleAnimation anim, float timeRepeat, int loopCount);
    Routine PlayPhases(AnimationPhases phases, Ability::Identity item, float duration);
    Routine SwingIntoPlace(float angle, float duration);

    Weak<Animator> _animator;
    Weak<AnimationTimelineData> _animationTimelineData;
    Weak<AnimationLength> _animationLength;
    RoutineHandle _repeating;
    RoutineHandle _phases;
};

}  // namespace race
