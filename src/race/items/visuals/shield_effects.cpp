#include "race/items/visuals/shield_effects.h"

#include <utility>

#include "common/pools/pool.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/core/tracked.h"
#include "engine/tasks/wait.h"
#include "race/audio/skill_and_item_audio_manager.h"
#include "race/basics/ability.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/effects/ramp.h"
#include "race/effects/shader_id_lib.h"
#include "race/items/item_effects.h"

namespace race {

DESCRIBE(CarShieldEffect, FIELD(_renderer));
DESCRIBE(InvisibleShieldEffect, FIELD(_invisibleShieldEffect), FIELD(_invisibleShieldAppearEffect),
         FIELD(_glowDuration), FIELD(_appearDuration), FIELD(_disappearDuration), FIELD(_glowAlpha),
         FIELD(_appearAlpha));

Weak<CarShieldEffect> CarShieldEffect::Raise(Weak<SceneObject> bubble, Weak<Transform> body) {
    const auto instance = SpawnEffectOn(bubble, body);
    if (!instance) return nullptr;
    const auto effect = instance->Find<CarShieldEffect>();
    effect->GetTransform()->SetLocalPosition(Centre);
    effect->SpeedChangValue = bubble->Find<CarShieldEffect>()->SpeedChangValue;
    effect->ActiveShield();
    return effect;
}

void CarShieldEffect::ActiveShield() {
    if (std::exchange(_isActived, true)) return;
    _displayValue = 0;
    _renderer->Overrides().SetFloat(ShaderIDLib::Display, 0);
    SetupScaleEffect(Vectors::One);
    if (const auto sound = SkillAndItemAudioManager::Instance()) {
        _audio = sound->GetAudioSource(GetTransform());
        sound->StartPlayAbilitySoundSAndL(_audio, Ability::Identity::Shield);
    }
}

void CarShieldEffect::DeactiveShield() {
    _isActived = false;
    const auto sound = SkillAndItemAudioManager::Instance();
    if (const auto source = std::exchange(_audio, nullptr); source && sound)
        sound->StartPlayAbilityEndSound(source, Ability::Identity::Shield);
}

void CarShieldEffect::Process(float dt) {
    _displayValue = Math::MoveTowards(_displayValue, _isActived ? 1 : 0, SpeedChangValue * dt);
    _renderer->Overrides().SetFloat(ShaderIDLib::Display, _displayValue);
    if (_isActived || _displayValue > 0) return;

    GetObject()->SetActive(false);
    if (Pool::IsReleasedPool(GetObject())) Pool::ReturnToPool(GetObject());
}

void CarShieldEffect::WhenDisabled() {
    GameLoop::Remove(this);
    DeactiveShield();  // Its loop must not outlive a car that leaves the race.
}

void InvisibleShieldEffect::WhenStarted() {
    const auto mesh = _controller->Data().GetValue(BlackboardKeys::ColliderMesh);
    if (!mesh) return;
    _invisibleShieldEffect->SetSharedMesh(mesh);
    _invisibleShieldAppearEffect->SetSharedMesh(mesh);
}

void InvisibleShieldEffect::Show(bool isInvisible) {
    StopRoutines();  // Or a short invisibility would leave its shell on.
    _invisibleShieldAppearEffect->SetEnabled(isInvisible);
    StartRoutine(isInvisible ? Appear() : Disappear());
}

Routine InvisibleShieldEffect::Appear() {
    _invisibleShieldAppearEffect->Overrides().SetFloat(ShaderIDLib::Alpha, 1);
    co_await WaitSeconds(_glowDuration);
    co_await SetAlpha(_invisibleShieldAppearEffect, _appearDuration, _glowAlpha.y, _glowAlpha.x);
    _invisibleShieldAppearEffect->SetEnabled(false);
    _invisibleShieldEffect->SetEnabled(true);
    co_await SetAlpha(_invisibleShieldEffect, _appearDuration, _appearAlpha.x, _appearAlpha.y);
}

Routine InvisibleShieldEffect::Disappear() {
    co_await SetAlpha(_invisibleShieldEffect, _disappearDuration, _appearAlpha.y, _appearAlpha.x);
    _invisibleShieldEffect->SetEnabled(false);
}

Routine InvisibleShieldEffect::SetAlpha(Weak<Renderer> renderer, float duration, float startAlpha, float endAlpha) {
    return Ramp(duration, Bind(this, [=](float share) {
                    renderer->Overrides().SetFloat(ShaderIDLib::Alpha, Math::Lerp(startAlpha, endAlpha, share));
                }));
}

}  // namespace race
