/*
 * Plays bursts and paint effects when the car picks something up. Bursts are scaled once, on
 * creation, to the size of the car's collider. Event handlers then start them, and routines spread
 * the paint part over time: one waits before it raises the flash event, the other moves a band
 * through the body material.
 */
#include "race/effects/body/collect_effects.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/render/mesh.h"
#include "engine/scene/transform.h"
#include "engine/tasks/wait.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/effects/ramp.h"
#include "race/effects/shader_id_lib.h"

namespace race {

DESCRIBE(ItemEatColor, FIELD(itemType), FIELD(color));
DESCRIBE(CollectItemEffector, FIELD(_eatItemParticleSystem), FIELD(_color), FIELD(_duration), FIELD(_delay),
         FIELD(OnFlashCarColor), FIELD(itemEatColors));
DESCRIBE(NitroCollectEffect, FIELD(_nitroCollectParticleBlue), FIELD(_nitroCollectParticleOrange), FIELD(_duration),
         FIELD(_minNitroAmount), FIELD(_maxNitroAmount), FIELD(_nitroColor1), FIELD(_nitroColor2), METHOD(Sweep),
         METHOD(ActiveNitroCollectEffect));
DESCRIBE(TimeAttackModeItemEffects, FIELD(timeGateEffect), FIELD(clockItemEffect));

namespace {

// Multiplies the present scale, so a second call on the same burst would add up.
void ScaleBurst(const ParticleSystem& burst, Vector3 factor) {
    burst.GetTransform()->SetLocalScale(burst.GetTransform()->LocalScale() * factor);
}

}  // namespace

Vector3 SizeAgainstReferenceCar(BaseCarController& car) {
    constexpr Vector3 DefaultReferenceMeshSize{1.82f, 1.16f, 4.56f};
    const auto mesh = car.Data().GetValue(BlackboardKeys::ColliderMesh);
    // The division is per axis: a mesh 2.28 long gives 2.28 / 4.56 = 0.5 for z. Without a mesh the
    // burst keeps its size.
    return mesh ? mesh->GetBounds().Size / DefaultReferenceMeshSize : Vectors::One;
}

void CollectItemEffector::ActiveEatItemEffect(Ability::Identity item) {
    // The first entry for the item wins; an item without one gets the default colour.
    const auto entry = std::ranges::find(itemEatColors, item, &ItemEatColor::itemType);
    StartRoutine(Flash(entry == itemEatColors.end() ? _color : entry->color));
}

void CollectItemEffector::WhenCreated() {
    constexpr float Margin = 1.25f;
    BaseCarEffect::WhenCreated();
    ScaleBurst(*_eatItemParticleSystem, SizeAgainstReferenceCar(*_controller) * Margin);
}

void CollectItemEffector::Listen(CarEvents& car) {
    On(car.OnReceiveMisteryBox, &CollectItemEffector::ActiveEatAbilityEffect);
    On(car.OnReceiveSpecificallyBox, &CollectItemEffector::HandleGivenItem);
}

Routine CollectItemEffector::Flash(Color color) {
    _eatItemParticleSystem->Play();
    // The burst starts at once, and only the flash waits.
    co_await WaitSeconds(_delay);
    OnFlashCarColor.Raise(_duration, color);
}

void NitroCollectEffect::ActiveNitroCollectEffect(float amount) {
    // An amount of exactly 50 still counts as small.
    constexpr float LargestSmallAmount = 50;
    (amount > LargestSmallAmount ? _nitroCollectParticleOrange : _nitroCollectParticleBlue)->Play();
    // With limits of 30 and 70, an amount of 40 lies at 0.25, a quarter of the way from the first
    // colour to the second.
    Sweep(_duration, Lerp(_nitroColor1, _nitroColor2, Math::InverseLerp(_minNitroAmount, _maxNitroAmount, amount)));
}

void NitroCollectEffect::Sweep(float duration, Color color) {
    // `Sweep` can be called from outside, so it checks for itself that a material was found.
    if (!_bodyMaterial) return;
    _bodyMaterial->SetColor(ShaderIDLib::NitroColor, color);
    StartRoutine(Ramp(duration, Bind(this, &NitroCollectEffect::PlaceBand)));
}

void NitroCollectEffect::WhenCreated() {
    BaseCarEffect::WhenCreated();
    for (const auto& burst : {_nitroCollectParticleBlue, _nitroCollectParticleOrange})
        ScaleBurst(*burst, SizeAgainstReferenceCar(*_controller));
}

void NitroCollectEffect::WhenEnabled() {
    BaseCarEffect::WhenEnabled();
    _bodyMaterial = _controller->Data().GetValue(BlackboardKeys::MainMaterial);
    // Without a main material there is no paint to sweep over, so the component switches itself
    // off.
    if (!_bodyMaterial) SetEnabled(false);
}

void NitroCollectEffect::PlaceBand(float share) {
    constexpr float Nose = 0.75f, BehindTail = -1, OutOfSight = 1;
    // Halfway through, the value is 0.75 - 1.75 * 0.5 = -0.125. The last step jumps to 1 instead
    // of resting at -1, so the band does not remain on the car.
    _bodyMaterial->SetFloat(ShaderIDLib::NitroEnd, share < 1 ? Math::Lerp(Nose, BehindTail, share) : OutOfSight);
}

void TimeAttackModeItemEffects::Listen(CarEvents& car) {
    On(car.OnGetClockItem, clockItemEffect, &ParticleSystem::Play);
    // This event carries a number that `Play` has no use for, so a method of this class takes it
    // and drops it.
    On(car.OnPassesACheckPoint, &TimeAttackModeItemEffects::OnPassesACheckPoint);
}

}  // namespace race
