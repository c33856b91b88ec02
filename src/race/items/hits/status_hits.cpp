#include "race/items/hits/status_hits.h"

#include "common/components/game_layers.h"
#include "engine/core/describe.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/effects/combat/status_looks.h"
#include "race/items/item_hits.h"
#include "race/items/skills/car_skill.h"

namespace race {

DESCRIBE(SilentAttachment, FIELD(_silentEffect).Optional());
DESCRIBE(FlickAttachment, FIELD(Duration));

void SilentAttachment::Begin() {
    constexpr float untunedSeconds = 3;
    const auto tuning = Master ? Master->Data().TryGetValue(BlackboardKeys::ThunderBoltAttributes) : std::nullopt;
    _currentTimeSilent =
        (tuning ? tuning->TimeImpact : untunedSeconds) * (1 - _target->Resistance()) * _target->Machine->DamageScale;
    _silentEffectObj.Show(_silentEffect, _target->BodyTrans);
    const auto shape = _target->Data().GetValue(BlackboardKeys::ColliderMesh);
    if (const auto look = _silentEffectObj.Instance(); look && shape)
        look->Find<ThunderBoltSilentEffect>()->Setup(shape);
    RefreshLock(*_target);
}

void SilentAttachment::Tick(float dt) {
    if (_currentTimeSilent <= 0) return Detach();

    _currentTimeSilent -= dt;
}

void SilentAttachment::End() {
    RefreshLock(*_target);
    _silentEffectObj.Hide();
}

void SilentAttachment::HandleAddAttachment(Weak<Attachment> attachment) {
    if (attachment.Is<SilentAttachment>()) attachment->Detach();
}

void FlickAttachment::AttachFor(Weak<BaseCarController> target, float seconds) {
    const auto instance = GetInstance<FlickAttachment>();
    instance->_requestedDuration = seconds;
    instance->Attach(target);
}

void FlickAttachment::Begin() {
    _timer = std::exchange(_requestedDuration, std::nullopt).value_or(Duration);
    _target->OnPlayChangePhysicMode.Raise(GameLayers::Invulnerable);
    _target->OnPlayFlickerEffect.Raise(_timer);
}

void FlickAttachment::Tick(float dt) {
    if ((_timer -= dt) <= 0) Detach();
}

void FlickAttachment::End() {
    _target->ResetPhysicMode.Raise();
}

void FlickAttachment::HandleAddAttachment(Weak<Attachment> attachment) {
    if (attachment.Is<IInvisibleAttachment>()) Detach();
}

}  // namespace race
