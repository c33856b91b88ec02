#include "race/items/skills/flight_skill.h"

#include "common/components/game_layers.h"
#include "engine/core/describe.h"
#include "race/audio/item_sounds.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/items/gadgets/magnet.h"
#include "race/items/gadgets/radar.h"
#include "race/items/hits/field_hits.h"
#include "race/items/hits/status_hits.h"
#include "race/items/hits/weapon_hits.h"
#include "race/items/skills/car_skill.h"
#include "race/vehicle/body/springs.h"
#include "race/vehicle/body/virtual_wheel.h"

namespace race {

DESCRIBE(FictionSkillAttachment, FIELD(EatRocket), FIELD(_height), FIELD(_flyStartDuration), FIELD(_flyEndDuration),
         FIELD(_duration));
DESCRIBE(FictionAbility);

void FictionSkillAttachment::Begin() {
    _timer = 0;
    _isDisabled = false;
    _defaultDistance = _rayLength = _target->FindInChildren<VirtualWheel>()->Spring->RestingTravel();
    _target->OnPlayChangePhysicMode.Raise(EatRocket ? GameLayers::Ghost : GameLayers::Invulnerable);
    _target->OnExcludeGroundLayer.Raise(true);
    _target->UsingFictionSkill = true;

    const auto tuning = _target->Data().TryGetValue(BlackboardKeys::FictionAttributes);
    if (tuning) _duration = tuning->TimeActive + _flyEndDuration;
    if (auto& machine = *_target->Machine; machine.HasAccelerationAdaptivelyConfig) {
        _speedUp.Start(machine, 1 + (tuning ? tuning->SpeedUpPercent / 100 : 0));
        machine.MaxSpeed.Update();
    }
    _target->OnPlayerStartFictionSkill.Raise();
    _target->OnPlayerFictionSkillVFX.Raise(true);
    _target->OnPlayJetFrameVFX.Raise(true);
    ItemSoundSlots::Instance().OnSkillSound.Raise(_target, CarType::Special, true);
}

void FictionSkillAttachment::Tick(float dt) {
    if (_timer <= LandingTime()) {
        Climb();
    } else {
        Descend();
    }
    if (_timer >= _duration || _target->CurrentState > RacerState::Race) return Detach();

    _timer += dt;
}

void FictionSkillAttachment::End() {
    BeginLanding();
    _target->UsingFictionSkill = false;
    ItemSoundSlots::Instance().OnSkillSound.Raise(_target, CarType::Special, false);
    _target->ResetPhysicMode.Raise();
    _target->OnResetMaxDistanceWheel.Raise();
    _target->OnExcludeGroundLayer.Raise(false);
}

void FictionSkillAttachment::HandleAddAttachment(Weak<Attachment> attachment) {
    const bool isOutOfReach = attachment.Is<ElectricStormAttachment>() || attachment.Is<RadarSilentAttachment>() ||
                              attachment.Is<SilentAttachment>() || attachment.Is<MagnetAttachment>() ||
                              attachment.Is<ShockWaveAttachment>();
    if (isOutOfReach || attachment.Is<FictionSkillAttachment>()) return attachment->Detach();

    if (attachment.Is<FlipRocketAttachment>()) _timer = std::max(_timer, LandingTime());
}

void FictionSkillAttachment::Climb() {
    constexpr float tiltSeconds = 1.5f;
    constexpr float tiltRate = 0.333f;
    if (_rayLength < _height)
        SetRayLength(_defaultDistance + _timer * (_height - _defaultDistance) / _flyStartDuration);
    if (_timer <= tiltSeconds) _target->OnChangeOffsetWheel.Raise(_timer * tiltRate);
    if (_target->Machine->HasAccelerationAdaptivelyConfig) _speedUp.Update(*_target->Machine);
}

void FictionSkillAttachment::Descend() {
    if (_rayLength > _defaultDistance) SetRayLength(_height - _defaultDistance - (_timer - LandingTime()));
    BeginLanding();
}

void FictionSkillAttachment::BeginLanding() {
    if (std::exchange(_isDisabled, true)) return;

    _target->StartDisableFictionSkill = true;
    if (_target->Machine->HasAccelerationAdaptivelyConfig) _speedUp.End(*_target->Machine);
    _target->OnPlayerFictionSkillVFX.Raise(false);
    _target->OnPlayerEndFictionSkill.Raise();
    _target->OnPlayJetFrameVFX.Raise(false);
}

void FictionSkillAttachment::SetRayLength(float length) {
    _rayLength = length;
    _target->OnChangeMaxDistanceWheel.Raise(length);
}

void FictionAbility::WhenEnabled() {
    _controller = FindInParents<BaseCarController>();
    if (_controller) _controller->OnAddAttachment() += Bind(this, &FictionAbility::RefuseOil);
}

void FictionAbility::WhenDisabled() {
    if (_controller) _controller->OnAddAttachment() -= Bind(this, &FictionAbility::RefuseOil);
}

void FictionAbility::RefuseOil(Weak<Attachment> attachment) {
    if (attachment.Is<OilSkid>()) attachment->Detach();
}

}  // namespace race
