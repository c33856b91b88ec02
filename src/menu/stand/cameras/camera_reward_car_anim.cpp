#include "menu/stand/cameras/camera_reward_car_anim.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "menu/shared/rewards/open.h"

namespace menu {

DESCRIBE(TransformOrigin, FIELD(transform), FIELD(position), FIELD(rotation));
DESCRIBE(CameraOrigin, FIELD(camera), FIELD(fieldOfView));
DESCRIBE(AnimTransformTarget, FIELD(duration), FIELD(transform), FIELD(targetPosition), FIELD(targetRotation));
DESCRIBE(AnimTransformStep, FIELD(animTransformTargets));
DESCRIBE(AnimCameraStep, FIELD(duration), FIELD(camera), FIELD(targetFieldOfView));
DESCRIBE(AnimRewardStep, FIELD(transformOrigins), FIELD(cameraOrigins), FIELD(animTransformSteps),
         FIELD(animCameraSteps));
DESCRIBE(AnimRewardByCarStep, FIELD(CarId), FIELD(animRewardSteps));
DESCRIBE(CameraRewardCarAnim, FIELD(animRewardByCarStepDefault), FIELD(animRewardByCarSteps), FIELD(animIndex),
         FIELD(animTransformStepIndex), FIELD(animCameraStepIndex), METHOD(PlayAnimStep), METHOD(ImportOriginData),
         METHOD(ImportTransformData), METHOD(ImportCameraData));

namespace {

template <class Step>
Tween OneAfterTheOther(const std::vector<Step>& steps) {
    const auto chain = Tweens::Sequence();
    for (const auto& step : steps) chain.Append(step.Play());
    return chain;
}

}  // namespace

void TransformOrigin::Reset() const {
    transform->SetLocalPosition(position);
    transform->SetLocalEulerAngles(rotation);
}

Tween AnimTransformTarget::Play() const {
    return Tweens::Sequence()
        .Join(Tweens::MoveLocal(transform, targetPosition, duration).With(Ease::Linear))
        .Join(Tweens::RotateLocal(transform, targetRotation, duration).With(Ease::Linear));
}

void AnimTransformTarget::ImportData() {
    targetPosition = transform->LocalPosition();
    targetRotation = transform->LocalEulerAngles();
}

Tween AnimTransformStep::Play() const {
    const auto together = Tweens::Sequence();
    for (const auto& target : animTransformTargets) together.Join(target.Play());
    return together;
}

Tween AnimCameraStep::Play() const {
    const auto zoom = TweenProperty::Of(camera, &Camera::FieldOfView);
    return Tweens::To(zoom, targetFieldOfView, duration).With(Ease::Linear);
}

Tween AnimRewardStep::Play() const {
    return Tweens::Sequence()
        .Join(OneAfterTheOther(animTransformSteps))
        .Join(OneAfterTheOther(animCameraSteps))
        .OnStart([step = *this] { step.Reset(); });
}

void AnimRewardStep::Reset() const {
    for (const auto& place : transformOrigins) place.Reset();
    for (const auto& lens : cameraOrigins) lens.Reset();
}

Tween AnimRewardByCarStep::Play() const {
    return OneAfterTheOther(animRewardSteps).OnStart(OnStart).OnComplete(OnComplete);
}

void CameraRewardCarAnim::WhenCreated() {
    MonoSingleton::WhenCreated();
    menu::PlayAnimRewardCar.Set(Bind(this, [this](int carId) { PlayAnimRewardCar(carId); }));
}

void CameraRewardCarAnim::PlayAnimRewardCar(int carId) {
    CarId = carId;
    PlayAnimRewardCar();
}

void CameraRewardCarAnim::PlayAnimRewardCar() {
    const auto own = std::ranges::find(animRewardByCarSteps, CarId, &AnimRewardByCarStep::CarId);
    Play((own == animRewardByCarSteps.end() ? animRewardByCarStepDefault : *own).Play());
}

void CameraRewardCarAnim::PlayAnimStep() {
    Play(EditedStep().Play());
}

void CameraRewardCarAnim::Play(Tween shot) {
    _mainSequence.Kill();
    _mainSequence = shot.OwnedBy(this);
}

void CameraRewardCarAnim::ImportOriginData() {
    EditedStep().Reset();
}

void CameraRewardCarAnim::ImportTransformData() {
    auto& step = EditedStep().animTransformSteps.at(animTransformStepIndex);
    for (auto& target : step.animTransformTargets) target.ImportData();
}

void CameraRewardCarAnim::ImportCameraData() {
    EditedStep().animCameraSteps.at(animCameraStepIndex).ImportData();
}

}  // namespace menu
