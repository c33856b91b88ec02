#include "race/items/skills/meteor.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/transform.h"
#include "race/audio/item_sounds.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/camera/camera_fov_manager.h"
#include "race/items/item_hits.h"
#include "race/items/skills/car_skill.h"
#include "race/vehicle/car_operations.h"

namespace race {

DESCRIBE(CarHitMeteorAttachment, FIELD(_duration), FIELD(_pushStrength), FIELD(SpeedReduction));
DESCRIBE(MeteorSkillCollisionReactor, FIELD(_carHitMeteor));
DESCRIBE(MeteorSkill, FIELD(_reactor), FIELD(_steeringScaler), FIELD(SkillDuration), FIELD(Effect),
         FIELD(OnSkillEnded));

void CarHitMeteorAttachment::Begin() {
    _timer = _duration;
    _target->CantSteer().AddModify(_canSteer);
    _target->Machine->ScaleSpeed(1 - SpeedReduction * (1 - _target->Resistance()));

    const bool toLeft = _target->GetTransform()->InverseTransformPoint(_controller->Position()).x > 0;
    _target->Rb()->AddForce(_controller->Right() * (toLeft ? -_pushStrength : _pushStrength), ForceMode::Acceleration);
    _target->PlayAnimationNew.Raise(toLeft ? VehicleAnimation::SpinLeft : VehicleAnimation::SpinRight);
}

void CarHitMeteorAttachment::Tick(float dt) {
    if (_timer < 0) return Detach();

    _timer -= dt;
}

void CarHitMeteorAttachment::HandleAddAttachment(Weak<Attachment> attachment) {
    if (attachment.Is<CarHitMeteorAttachment>()) attachment->Detach();
}

bool MeteorSkillCollisionReactor::CanCollide(Weak<BaseCarController> car, float wait) {
    const double now = Time::PreciseNow();
    const auto [entry, isFirst] = carDict.try_emplace(car, now);
    if (!isFirst && now - entry->second < wait) return false;

    entry->second = now;
    return true;
}

void MeteorSkillCollisionReactor::HandleInteract(Weak<BaseCarController> vehicle) {
    if (!_controller || vehicle->GetTransform() == _controller || !CanBeBlasted(*vehicle)) return;

    CollisionReactor::HandleInteract(vehicle);
    const auto hit = _carHitMeteor->GetInstance<CarHitMeteorAttachment>();
    hit->SetController(_controller);
    hit->Attach(vehicle);
}

void MeteorSkill::WhenCreated() {
    _scaleDefault = Effect->GetTransform()->LocalScale();
}

void MeteorSkill::Begin() {
    const auto tuning = _target->Data().TryGetValue(BlackboardKeys::MeteorAttributes);
    _skillTimer = tuning ? tuning->TimeActive : SkillDuration;
    _isPlayedExitFx = false;
    _speedUp.Start(*_target->Machine, 1 + (tuning ? tuning->SpeedUpPercent / 100 : 0));
    _target->SteerWeight().AddModify(_steeringScaler);
    _reactor->SetController(_target->GetTransform());
    LateInFrame();
    Effect->GetTransform()->SetLocalScale(
        _scaleDefault * BaseCarControllerExtensions::SizeOfMonsterTruck(_target, DefaultMeshByBigTruck));
    SetBurning(true);
}

void MeteorSkill::Tick(float dt) {
    constexpr float warningSeconds = 0.5f;
    if (_target->Machine->HasAccelerationAdaptivelyConfig) _speedUp.Update(*_target->Machine);
    if (_skillTimer < warningSeconds && !std::exchange(_isPlayedExitFx, true)) {
        OnSkillEnded.Raise();
        SetZoomed(false);
    }
    if ((_skillTimer -= dt) < 0 || _target->CurrentState > RacerState::Race) Detach();
}

void MeteorSkill::LateInFrame() {
    GetTransform()->SetPositionAndRotation(_target->MeteorPos->Position(), _target->MeteorPos->Rotation());
}

void MeteorSkill::End() {
    _speedUp.End(*_target->Machine);
    _target->SteerWeight().RemoveModify(_steeringScaler);
    SetBurning(false);
}

void MeteorSkill::SetBurning(bool burning) {
    SetZoomed(burning && _target->IsPlayerCar);
    _reactor->GetObject()->SetActive(burning);
    Effect->SetActive(burning);
    ItemSoundSlots::Instance().OnSkillSound.Raise(_target, CarType::Pickup, burning);
    _target->OnPlayJetFrameVFX.Raise(burning);
}

void MeteorSkill::SetZoomed(bool zoomed) {
    const auto camera = CameraFovManager::Instance();
    if (std::exchange(_isZoomed, zoomed) == zoomed || !camera) return;

    if (zoomed) {
        camera->AddMeteorCameraFov();
    } else {
        camera->RemoveMeteorCameraFov();
    }
}

}  // namespace race
