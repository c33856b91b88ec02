/*
 * Drives a moving obstacle and times its bursts of snow. OnStart sets it going and starts a
 * routine that watches the cars; the routine switches IsSprayingSnow, and Process reads that flag
 * each frame to play the particles. A touched trigger and HideObstacle both lead to Deactivate,
 * which clears the flags and stops the routine.
 */
#include "race/hazards/traffic/snowplow.h"

#include "engine/core/describe.h"
#include "engine/math/random.h"
#include "engine/tasks/wait.h"
#include "race/hazards/placement.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(Snowplow, FIELD(_audioSource), FIELD(_interactTrigger), FIELD(_snowPipe), FIELD(_snowParticle),
         FIELD(_isDisableSnowEffect), FIELD(_snowEffectDelayTime));

void Snowplow::Process(float dt) {
    if (IsMoving) Move(dt);
    if (!IsSprayingSnow) return;

    if (_snowEffectDelayTimer < _snowEffectDelayTime) {
        _snowEffectDelayTimer += dt;
    } else {
        _snowEffectDelayTimer = 0;
        _snowParticle->Play();
    }
}

void Snowplow::WhenCreated() {
    CarObstacleController::WhenCreated();
    // A negative offset sprays right, a positive one left, and zero picks a side at random. At
    // offset -3 the yaw is 90, and a nonzero MoveDirection makes it -90.
    const bool spraysRight = Offset == 0 ? Random::Range(0, 2) == 0 : Offset < 0;
    const float yaw = spraysRight ? ROTATE_RIGHT : ROTATE_LEFT;
    _snowPipe->SetLocalEulerAngles({0, MoveDirection == 0 ? yaw : -yaw, 0});
    _interactTrigger->OnInteract += Bind(this, [this] { Deactivate(); });
}

void Snowplow::OnStart() {
    IsMoving = true;
    NoticeBoard->GetObject()->SetActive(true);
    _audioSource->Play();

    // The trigger left its parent when it was created, so it must be attached again before a local
    // position and angles can refer to the hazard.
    const auto trigger = _interactTrigger->GetTransform();
    trigger->SetParent(_interactTrigger->Parent);
    trigger->SetLocalPosition(Vectors::Zero);
    trigger->SetLocalEulerAngles({0, 180, 0});
    if (!_isDisableSnowEffect) _watch = StartRoutine(WatchTheField());
}

void Snowplow::HideObstacle() {
    Deactivate();
    CarObstacleController::HideObstacle();
}

void Snowplow::Deactivate() {
    IsMoving = IsSprayingSnow = false;
    NoticeBoard->GetObject()->SetActive(false);
    _snowParticle->Stop();
    _audioSource->Stop();
    _watch.Stop();
}

Routine Snowplow::WatchTheField() {
    constexpr int FramesBetweenLooks = 5;
    const auto standings = CarsByPlace();
    while (!standings.IsEmpty()) {
        const auto& plow = *GetTransform();
        // The leader decides when the snow starts and the last car when it ends, so it lasts while
        // the whole field passes.
        const auto& car = *(IsSprayingSnow ? standings.Items().back() : standings[0])->GetTransform();
        const float distance = Distance(plow.Position(), car.Position());
        if (!IsSprayingSnow) {
            IsSprayingSnow = LiesBehind(plow, car.Position()) && distance < DistanceToAction;
        } else if (LiesBehind(car, plow.Position()) && distance > DistanceToAction) {
            IsSprayingSnow = false;
            _snowParticle->Stop();
        }
        co_await WaitFrames(FramesBetweenLooks);
    }
}

}  // namespace race
