#include "race/items/skills/invisibility.h"

#include "common/components/game_layers.h"
#include "engine/core/describe.h"
#include "race/audio/item_sounds.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/items/skills/car_skill.h"
#include "race/vehicle/attachments/status_effects.h"
#include "race/vehicle/vehicle_slots.h"

namespace race {

DESCRIBE(InvisibleAttachment, FIELD(duration));
DESCRIBE(InvisiableSkill, FIELD(_duration), FIELD(_effect));

void InvisibleAttachment::Combine(Weak<UniqueAttachment> additive) {
    if (const auto other = additive.As<InvisibleAttachment>()) _timer += other->duration;
}

void InvisibleAttachment::Begin() {
    _timer = duration;
    _target->OnPlayCarBecomeInvisible.Raise(true);
    _target->OnPlayChangePhysicMode.Raise(GameLayers::Ghost);
    _target->IsInvisible = true;
}

void InvisibleAttachment::Tick(float dt) {
    if ((_timer -= dt) <= 0) Detach();
}

void InvisibleAttachment::End() {
    _target->OnPlayCarBecomeInvisible.Raise(false);
    _target->ResetPhysicMode.Raise();
    _target->IsInvisible = IsHiddenByAnother(*this);
}

void InvisiableSkill::Combine(Weak<UniqueAttachment> additive) {
    if (const auto other = additive.As<InvisiableSkill>()) _timer += other->_duration;
}

void InvisiableSkill::Begin() {
    const auto tuning = _target->Data().TryGetValue(BlackboardKeys::InvulnerableAttributes);
    _timer = tuning ? tuning->TimeActive : _duration;
    SetInvisible(true);
    _target->OnPlayChangePhysicMode.Raise(GameLayers::Invulnerable);
    _effectObj.Show(_effect, _target);
    _speedUp.Start(*_target->Machine, 1 + (tuning ? tuning->SpeedUpPercent / 100 : 0));
}

void InvisiableSkill::Tick(float dt) {
    if (_target->Machine->HasAccelerationAdaptivelyConfig) _speedUp.Update(*_target->Machine);
    if ((_timer -= dt) <= 0) Detach();
}

void InvisiableSkill::End() {
    SetInvisible(false);
    _target->ResetPhysicMode.Raise();
    _speedUp.End(*_target->Machine);
    _effectObj.Hide();
}

void InvisiableSkill::HandleAddAttachment(Weak<Attachment> attachment) {
    if (attachment.Is<IDisableSpeedAttachment>()) attachment->Detach();
}

void InvisiableSkill::SetInvisible(bool invisible) {
    ItemSoundSlots::Instance().OnSkillSound.Raise(_target, CarType::HyperCar, invisible);
    _target->OnChangeInvisible.Raise(invisible);
    _target->IsInvisible = invisible || IsHiddenByAnother(*this);
    if (_target->IsPlayerCar) Global<VehicleSlots>().OnSpeedZoom.Raise(SpeedZoom::Booster, invisible);
}

}  // namespace race
