/*
 * Launches one rocket for each successful attachment: enabling picks a target and starts the
 * `Launch` routine, which takes a rocket from the pool, places and activates it, then detaches the
 * spawner. `RocketSpawner` does this from an unfolding arm, while `RocketSpawnerExtend` overrides
 * the routine and fires from a point on the car. `SpawnRocket` has to run before `FireRocket`, so
 * that the rocket has its car and target by the time it becomes active. Disabling stops the
 * routine at whatever step it has reached and puts the arms away.
 */
#include "race/items/weapons/rocket_spawner.h"

#include "common/events/static_event_broker.h"
#include "common/geometry/relative_position.h"
#include "common/pools/pool.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/physics/collider.h"
#include "engine/scene/transform.h"
#include "engine/tasks/wait.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/items/item_effects.h"
#include "race/items/item_tuning.h"
#include "race/items/weapons/rocket_brain.h"

namespace race {

DESCRIBE(TransformLerp, FIELD(trans), FIELD(originalRotation), FIELD(targetRotation));
DESCRIBE(RocketArmView, FIELD(ArmParts));
DESCRIBE(RocketSpawner, FIELD(_rocket), FIELD(_maxDistance), FIELD(_maxAngle), FIELD(_offsetYToCarTrans),
         FIELD(_box).Optional(), FIELD(_halfSizeRatio), FIELD(_arms), FIELD(_rocketSpawnTrans), FIELD(TimeScalingUp),
         FIELD(TimeScalingDown));
DESCRIBE(RocketSpawnerExtend);

void RocketArmView::SpreadWingAction(float duration) const {
    for (const auto& part : ArmParts) Tweens::RotateLocal(part.trans, part.targetRotation, duration);
}

void RocketArmView::CloseWingAction(float duration) const {
    for (const auto& part : ArmParts) Tweens::RotateLocal(part.trans, part.originalRotation, duration);
}

// The side is settled once, before the first wait, and indexes both lists: 0 is left, 1 is right.
// With both scaling times at 0.5, the rocket fires 0.65 s after it is spawned, the arm starts to
// fold 0.1 s later, and the spawner detaches 0.65 s after that.
Routine RocketSpawner::Launch(RocketTarget target) {
    constexpr float settleSeconds = 0.15f;
    constexpr float holdSeconds = 0.1f;
    const int side = QuorUtilGP::IsTargetOnRight(_target->GetTransform(), target.Trans) ? 1 : 0;
    co_await NextFrame();
    UnfoldArm(side);
    co_await NextFrame();
    const auto rocket = SpawnRocket(_rocket, target);
    co_await WaitSeconds(TimeScalingUp + settleSeconds);

    _rocketSpawnTrans.at(side)->GetObject()->SetActive(false);
    FireRocket(rocket, _rocketSpawnTrans.at(side));
    co_await WaitSeconds(holdSeconds);
    FoldArm(side);
    co_await WaitSeconds(TimeScalingDown + settleSeconds);
    Detach();
}

Weak<RocketBrain> RocketSpawner::SpawnRocket(Weak<RocketBrain> rocketTemplate, const RocketTarget& rocketTarget) const {
    const auto rocket = Pool::GetFromPool(rocketTemplate);
    rocket->MyCar = _target;
    rocket->SetTarget(rocketTarget);
    Broker().OnItemSpawnInScene.Raise(rocket);
    return rocket;
}

void RocketSpawner::FireRocket(Weak<RocketBrain> rocket, Weak<Transform> launchPoint) {
    if (!launchPoint) return;

    // The pose is set before activation, so whatever runs on enabling already starts from the
    // launch point.
    rocket->GetTransform()->SetPositionAndRotation(launchPoint->Position(), launchPoint->Rotation());
    rocket->GetObject()->SetActive(true);
}

void RocketSpawner::WhenEnabled() {
    // The count includes this spawner, hence more than one. Leaving before the search matters,
    // because a search that picks the player's car marks it as alerted.
    if (_target->Attachments().Count(&Weak<Attachment>::Is<RocketSpawner>) > 1) return Detach();

    StartRoutine(Launch(FindRocketTargetInternal()));
}

void RocketSpawner::LateInFrame() {
    FollowCar(*this, _target);
    GetTransform()->Translate(Vectors::Up * _offsetYToCarTrans);
}

void RocketSpawner::WhenDisabled() {
    StopRoutines();
    for (const auto& arm : _arms) {
        Tweens::Kill(arm);
        arm->GetObject()->SetActive(false);
    }
}

RocketTarget RocketSpawner::FindRocketTargetInternal() const {
    // A scripted target counts only if it names a car, and then neither distance nor angle is
    // checked.
    if (const auto scripted = Broker().GetRocketTarget(_target->GetTransform()); scripted && scripted->Car)
        return *scripted;
    return QuorUtilGP::FindRocketTargetGeneral(_target->GetTransform(), _target, _maxDistance, _maxAngle);
}

void RocketSpawner::UnfoldArm(int index) const {
    constexpr float popSeconds = 0.3f;
    const auto arm = _arms.at(index);
    // A box 2 wide with a ratio of 1 puts the arms at -1 and +1.
    const float reach = _box->Size().x / 2 * _halfSizeRatio;
    arm->SetLocalPosition({index == 0 ? -reach : reach, 0, 0});
    arm->SetLocalScale(Vectors::One);
    arm->GetObject()->SetActive(true);
    _rocketSpawnTrans.at(index)->GetObject()->SetActive(true);

    const auto view = arm->Find<RocketArmView>();
    if (!view) return;

    // Flat in x, the arm grows out sideways, and its joints turn only once that is done. An arm
    // without a view has already appeared at full size.
    arm->SetLocalScale({0, 1, 1});
    Tweens::Scale(arm, Vectors::One, popSeconds)
        .With(Ease::OutBack)
        .OnComplete(Bind(view, [view, seconds = TimeScalingUp] { view->SpreadWingAction(seconds); }));
}

void RocketSpawner::FoldArm(int index) const {
    const auto arm = _arms.at(index);
    if (const auto view = arm->Find<RocketArmView>()) view->CloseWingAction(TimeScalingDown);
    Tweens::Scale(arm, Vector3(0, 1, 1), TimeScalingDown).With(Ease::Linear);
}

Routine RocketSpawnerExtend::Launch(RocketTarget target) {
    const auto look = _target->Data().TryGetValue(BlackboardKeys::RocketVisualAttributes);
    _target->OnLaunchRocket.Raise();
    co_await NextFrame();
    const auto rocket = SpawnRocket(look ? look->RocketBrainVFX : _rocket, target);
    co_await NextFrame();
    FireRocket(rocket, _target->RocketModelTrans);
    co_await NextFrame();
    Detach();
}

}  // namespace race
