#include "race/items/skills/thunder_bolt.h"

#include "engine/core/describe.h"
#include "engine/effects/particle_system.h"
#include "engine/physics/collider.h"
#include "engine/scene/transform.h"
#include "race/audio/item_sounds.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/items/gadgets/shield.h"
#include "race/items/hits/status_hits.h"
#include "race/items/item_hits.h"
#include "race/items/skills/car_skill.h"
#include "race/vehicle/attachments/slow_attachment_extend.h"

namespace race {

DESCRIBE(ThunderBoltAttachment, FIELD(_slowSpeedPercent), FIELD(_timeSpeedChange), FIELD(_timeUseSkill),
         FIELD(_impactRange), FIELD(_disableEffectDuration), FIELD(_silentAttachment), FIELD(_slowAttachment),
         FIELD(_collider), FIELD(_boltEffect), FIELD(_scaleEffect));

void ThunderBoltAttachment::Interact(Weak<BaseCarController> car) {
    if (_activated && car != _target && std::ranges::count(_controllers, car) == 0)
        HitOrReport(*this, car, _target, MultiplayerInteractType::ThunderBolt);
}

void ThunderBoltAttachment::MultiplayerInteract(Weak<BaseCarController> car) {
    _controllers.push_back(car);
    CutNitro(*car);
    if (const auto shield = car->FindAttachment<ShieldAttachment>()) return shield->Detach();

    _strengthLeft *= 1 - car->Resistance();
    _slowAttachment->AttachInstance(car, 1 - _slowSpeedPercent * _strengthLeft / 100, _timeSpeedChange * _strengthLeft);
    _silentAttachment->AttachInstance(car, _target);
}

void ThunderBoltAttachment::WhenCreated() {
    _mainModuleStartSizeY = _scaleEffect->Size.Max;
    _emissionModuleRateOverTime = _boltEffect->Rate;
}

void ThunderBoltAttachment::Begin() {
    if (const auto tuning = _target->Data().TryGetValue(BlackboardKeys::ThunderBoltAttributes)) {
        _timeUseSkill = tuning->TimeActive;
        _impactRange = tuning->RangeActive;
        _speedUpPercent = tuning->SpeedUpPercent;
        if (tuning->SlowSpeedPercent != 0) _slowSpeedPercent = tuning->SlowSpeedPercent;
        if (tuning->TimeSpeedChange != 0) _timeSpeedChange = tuning->TimeSpeedChange;
    } else {
        Log::Error("ThunderBoltAttributes not found");
    }
    _timer = 0;
    _strengthLeft = 1;
    _controllers.clear();
    _collider->SetRadius(_impactRange);
    _scaleEffect->GetTransform()->SetLocalScale(Vectors::One * _impactRange);
    SetStrength(1);
    FollowCar(*this, _target);
}

void ThunderBoltAttachment::Tick(float dt) {
    constexpr float chargeSeconds = 0.05f;
    _timer += dt;
    if (!_activated) return SetLive(_timer >= chargeSeconds);
    if (_timer >= _timeUseSkill) return Detach();

    if (_target->Machine->HasAccelerationAdaptivelyConfig) _speedUp.Update(*_target->Machine);
    SetStrength(Math::Clamp01((_timeUseSkill - _timer) / _disableEffectDuration));
}

void ThunderBoltAttachment::LateInFrame() {
    FollowCar(*this, _target);
}

void ThunderBoltAttachment::End() {
    SetLive(false);
}

void ThunderBoltAttachment::SetLive(bool live) {
    if (std::exchange(_activated, live) == live) return;

    if (live) {
        _target->AddMultiplayInteractItem(MultiplayerInteractType::ThunderBolt, this);
        _speedUp.Start(*_target->Machine, 1 + _speedUpPercent / 100);
    } else {
        _target->RemoveMultiplayInteractItem(MultiplayerInteractType::ThunderBolt, this);
        _speedUp.End(*_target->Machine);
    }
    _collider->SetEnabled(live);
    for (const auto& effect : {_boltEffect, _scaleEffect}) effect->GetObject()->SetActive(live);
    _target->OnPlayJetFrameVFX.Raise(live);
    (live ? _target->OnPlayerStartThunderBoltSkill : _target->OnPlayerEndThunderBoltSkill).Raise();
    ItemSoundSlots::Instance().OnSkillSound.Raise(_target, CarType::Sport, live);
}

void ThunderBoltAttachment::SetStrength(float share) const {
    _scaleEffect->Size = _mainModuleStartSizeY * share;
    _boltEffect->Rate = _emissionModuleRateOverTime * share;
}

}  // namespace race
