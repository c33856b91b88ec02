/*
 * Offers a short method for each body movement and builds them from two operations, setting an
 * animator parameter and cross-fading to a state. Rolling and braking also answer the car's events
 * through `Listen`; the other movements start by a direct call.
 */
#pragma once

#include "common/rendering/animator_hash_lib.h"
#include "engine/animation/animator.h"
#include "engine/animation/animator_controller.h"
#include "race/effects/base_car_effect.h"
#include "race/layer.h"
#include "race/vehicle/car_events.h"

namespace race {

/// Plays the body's states by name, with the side as a parameter, and holds the brake pose.
class CarAnimationController : public BaseCarEffect {
public:
    DESCRIBED(CarAnimationController);

    // The bool becomes 1 for right and 0 for left, as `Set` takes a float.
    void SetLeftRight(bool isRight) { Set("IsRight", isRight); }
    void PlayBrakeStart() { Set("IsBraking", 1); }
    void PlayBrakeStop() { Set("IsBraking", 0); }
    void PlayTiltAnim(float value) { Set(AnimatorHashLib::Drift, value); }

    void PlayFlipAnim(bool isRight) { PlayTowards("Flip", isRight); }
    void PlayRollAnim(bool isRight) { PlayTowards("Roll", isRight); }
    void PlayPushBackAnim(bool isRight) { PlayTowards("PushBack", isRight); }
    void PlaySpinAnim(bool isRight) { PlayTowards("Spin", isRight); }
    void PlayTurnHeadAnim() { Play(AnimatorHashLib::TurnHead); }
    void PlayStrongTurnHeadAnim() { Play(AnimatorHashLib::StrongTurnHead); }
    void PlayFishTail() { Play("FishTail"); }
    void PlayShockWaveAnim() { Play("ShockWave"); }
    /// By the number of a `VehicleImpactZone`; any other plays nothing.
    void PlayCarCollisionAnim(int collisionArea);

private:
    void Listen(CarEvents& car) override;
    // Fills `_animator` if it is empty and tells whether there is one to use.
    bool FindAnimator();
    void Set(AnimatorId parameter, float value);
    void Play(AnimatorId state);
    // Sets the side before the fade begins, so that the state starts with it.
    void PlayTowards(AnimatorId state, bool isRight);

    Weak<Animator> _animator;
    // Length in seconds of each fade that `Play` starts.
    float _transitionTime = 0.25f;
};

}  // namespace race
