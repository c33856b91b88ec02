/*
 * Sends parameters and cross-fades to an animator that is looked up on first use. Requests go
 * through `Set` or `Play`, which do nothing while no animator is found.
 */
#include "race/effects/body/car_animation_controller.h"

#include <array>

#include "engine/core/describe.h"

namespace race {

DESCRIBE(CarAnimationController, FIELD(_transitionTime));

void CarAnimationController::PlayCarCollisionAnim(int collisionArea) {
    static constexpr std::array<AnimatorId, 8> States{
        "CollideLeftForward", "CollideMiddleForward", "CollideRightForward", "CollideLeftMiddle",
        "CollideRightMiddle", "CollideLeftBack",      "CollideMiddleBack",   "CollideRightBack"};
    // The table's order is the numbering: 0 is left forward, 4 right middle, 7 right back. Numbers
    // such as -1 and 8 are ignored.
    if (collisionArea >= 0 && collisionArea < std::ssize(States)) Play(States[collisionArea]);
}

void CarAnimationController::Listen(CarEvents& car) {
    On(car.OnPlayRollAnim, &CarAnimationController::PlayRollAnim);
    On(car.OnPlayBrakeStart, &CarAnimationController::PlayBrakeStart);
    On(car.OnPlayBrakeStop, &CarAnimationController::PlayBrakeStop);
}

bool CarAnimationController::FindAnimator() {
    // Searches again on each call while the handle is empty, so an animator that appears later is
    // still found.
    if (!_animator) _animator = FindInChildren<Animator>();
    return static_cast<bool>(_animator);
}

void CarAnimationController::Set(AnimatorId parameter, float value) {
    if (FindAnimator()) _animator->SetFloat(parameter, value);
}

void CarAnimationController::Play(AnimatorId state) {
    if (FindAnimator()) _animator->CrossFadeInSeconds(state, _transitionTime);
}

void CarAnimationController::PlayTowards(AnimatorId state, bool isRight) {
    SetLeftRight(isRight);
    Play(state);
}

}  // namespace race
