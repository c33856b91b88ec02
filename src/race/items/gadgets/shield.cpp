/*
 * Runs a car's shield on a countdown and checks what gets attached to the car meanwhile. Begin
 * sets the time and shows the bubble, Tick counts down, and HandleAddAttachment either extends the
 * shield or spends it on a hostile attachment. Both ways out lead through Detach.
 */
#include "race/items/gadgets/shield.h"

#include "engine/core/describe.h"
#include "engine/scene/transform.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/effects/body/collect_effects.h"
#include "race/items/gadgets/magnet.h"
#include "race/items/gadgets/radar.h"
#include "race/items/item_hits.h"
#include "race/items/item_tuning.h"
#include "race/items/visuals/shield_effects.h"

namespace race {

DESCRIBE(ShieldAttachment, FIELD(_duration));

void ShieldAttachment::Begin() {
    const auto tuning = _target->Data().TryGetValue(BlackboardKeys::ShieldAttributes);
    _tunedDuration = (tuning ? tuning->TimeActive : _duration) * SpecialFactor(_target, Ability::Identity::Shield);
    _timer = _tunedDuration;
    ShowBubble();
}

void ShieldAttachment::Tick(float dt) {
    if ((_timer -= dt) <= 0) Detach();
}

void ShieldAttachment::End() {
    // Clearing the pointer as it is read keeps a second call from switching the same bubble off
    // again.
    if (const auto bubble = std::exchange(_effect, nullptr)) bubble->DeactiveShield();
}

void ShieldAttachment::HandleAddAttachment(Weak<Attachment> attachment) {
    if (attachment.Is<ShieldAttachment>()) {
        // The time added is this shield's own, not the newcomer's: with a tuned 12 seconds and 4
        // left, it now has 16.
        _timer += _tunedDuration;
        return attachment->Detach();
    }
    const bool isMagnet = attachment.Is<MagnetAttachment>();
    // Anything else passes through and leaves the shield whole.
    if (!isMagnet && !attachment.Is<IDisableSpeedAttachment>() && !attachment.Is<RadarSilentAttachment>()) return;

    _target->OnShieldDefend.Raise();
    if (isMagnet) {
        _target->IsBlockedMagnet = true;  // The link stays, but does nothing.
    } else {
        attachment->Detach();
    }
    _target->OnShiedCarSuccessInterception.Raise();
    if (const auto attack = attachment.As<SkillAttachment>()) {
        _target->CombatNoticeInfo = New<CombatNoticeInfo>({attack->SkillType, attack->Master, _target});
    }
    // One interception uses the shield up, however much time was left.
    Detach();
}

void ShieldAttachment::ShowBubble() {
    const auto look = _target->Data().GetValue(BlackboardKeys::ShieldVisualAttributes);
    _effect = CarShieldEffect::Raise(look.ShieldEffect, _target->BodyTrans);
    if (_effect) _effect->SetupScaleEffect(SizeAgainstReferenceCar(*_target));
}

}  // namespace race
